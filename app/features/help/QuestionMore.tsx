/*
 * Lists the questions of the group whose `type` is the page's argument; the help page passes the
 * type of its open tab. A tap on a row opens the answer page. A loaded but empty group shows the
 * view for no data, so that the page does not stay blank.
 */
import type { PageProps } from '@/navigation/routeTable'
import { AutoQuestionData } from '@/services/help/autoQuestionData'
import { AppBar } from '@/ui/AppBar'
import { HeldView } from '@/ui/HeldView'
import { NullDataView } from '@/ui/NullDataView'
import { PageBody } from '@/ui/PageBody'
import styles from './Questions.module.css'
import { openAnswer, QuestionRow } from './QuestionRow'

/** All questions of one group. */
export default function QuestionMore({ args: type, close }: PageProps<number>) {
  return (
    <>
      <AppBar title="常见问题" onBack={() => close()} />
      <PageBody className={styles.page}>
        <HeldView held={AutoQuestionData.more.of(type)}>
          {(list) =>
            list.length === 0 ? (
              <NullDataView />
            ) : (
              list.map((item) => <QuestionRow key={item.id} question={item} onTap={openAnswer} />)
            )
          }
        </HeldView>
      </PageBody>
    </>
  )
}
