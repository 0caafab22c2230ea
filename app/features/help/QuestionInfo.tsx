/*
 * Shows the title of a question at once, from the page's arguments, and its answer as soon as
 * `HeldView` has it. The answer is looked up by `id`; the title is not fetched again, so the
 * caller has to pass both.
 */
import type { PageProps } from '@/navigation/routeTable'
import { AutoQuestionData } from '@/services/help/autoQuestionData'
import { AppBar } from '@/ui/AppBar'
import { HeldView } from '@/ui/HeldView'
import { PageBody } from '@/ui/PageBody'
import styles from './Questions.module.css'

/** One question and its answer. */
export default function QuestionInfo({
  args: { id, title },
  close,
}: PageProps<{ id: number; title: string }>) {
  return (
    <>
      <AppBar title="问题解答" onBack={() => close()} />
      <PageBody className={styles.page}>
        <h2 className={styles.title}>{title}</h2>
        <HeldView held={AutoQuestionData.content.of(id)}>
          {(answer) => <p className={styles.answer}>{answer}</p>}
        </HeldView>
      </PageBody>
    </>
  )
}
