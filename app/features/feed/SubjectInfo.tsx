import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { SubjectInfoData } from '@/services/feed/dynamicSubject'
import { Feed, postList } from '@/services/feed/posts'
import { Net } from '@/services/net'
import { FloatingBack } from '@/ui/FloatingBack'
import { HeldView } from '@/ui/HeldView'
import { KivImg } from '@/ui/KivImg'
import { LGBtn } from '@/ui/LGBtn'
import { PullToRefresh } from '@/ui/PullToRefresh'
import { useScreen } from '@/ui/useScreen'
import { PostRows } from './PostRows'
import styles from './SubjectInfo.module.css'

const OF_TOPIC = 4

const feedOf = (topic_id: number) =>
  new Feed(
    postList('last_id', ({ last_id }) =>
      Net.dynamicList({ page: 1, type: OF_TOPIC, last_id, topic_id, to_user_id: 0 }),
    ),
  )

/** A topic and what people have posted about it. */
export default function SubjectInfo({ args: id, close }: PageProps<number>) {
  const { posts } = useScreen(() => feedOf(id))
  return (
    <>
      <HeldView held={SubjectInfoData.of(id)}>
        {(topic) => (
          <>
            <PullToRefresh onRefresh={posts.refresh}>
              <header className={styles.header}>
                <KivImg url={topic.pic ?? ''} />
                <div className={styles.about}>
                  <h1>{topic.title}</h1>
                  <span>{topic.hot}人参与中</span>
                  <p>{topic.content}</p>
                </div>
              </header>
              <div className={styles.posts}>
                <PostRows list={posts} from="collection" />
              </div>
            </PullToRefresh>
            <footer className={styles.bar}>
              <LGBtn height={40} titleSize={16} onTap={() => void Navigator.push('SOCIAL_RELEASE', topic)}>
                # 参与话题
              </LGBtn>
            </footer>
          </>
        )}
      </HeldView>
      <FloatingBack onBack={() => close()} />
    </>
  )
}
