import type { SubjectItemRsp } from '@contract/records/feed'
import { makeAutoObservable, observableRef } from 'mobx'
import { observer } from 'mobx-react-lite'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { SubjectInfoData } from '@/services/feed/dynamicSubject'
import { Feed, postList } from '@/services/feed/posts'
import { Net } from '@/services/net'
import { FloatingBack } from '@/ui/FloatingBack'
import { KivImg } from '@/ui/KivImg'
import { LGBtn } from '@/ui/LGBtn'
import { LoadingPage } from '@/ui/LoadingPage'
import { PullToRefresh } from '@/ui/PullToRefresh'
import { useScreen } from '@/ui/useScreen'
import { PostRows } from './PostRows'
import styles from './SubjectInfo.module.css'

const OF_TOPIC = 4

class SubjectInfoState {
  topic: SubjectItemRsp | null = null
  hasFailed = false
  readonly feed: Feed

  constructor(readonly id: number) {
    this.feed = new Feed(
      postList('last_id', (last_id) =>
        Net.dynamicList({ page: 1, type: OF_TOPIC, last_id, topic_id: id, to_user_id: 0 }),
      ),
    )
    makeAutoObservable(this, { topic: observableRef, feed: false }, { autoBind: true })
  }

  start(): void {
    this.feed.start()
    void this.load()
  }

  dispose(): void {
    this.feed.dispose()
  }

  async load(): Promise<void> {
    this.hasFailed = false
    try {
      this.topic = await SubjectInfoData.get(this.id)
    } catch {
      this.hasFailed = true
    }
  }
}

/** A topic and what people have posted about it. */
export default observer(function SubjectInfo({ args: id, close }: PageProps<number>) {
  const { topic, hasFailed, load, feed } = useScreen(() => new SubjectInfoState(id))
  return (
    <>
      {topic ? (
        <>
          <PullToRefresh onRefresh={feed.posts.refresh}>
            <header className={styles.header}>
              <KivImg url={topic.pic ?? ''} />
              <div className={styles.about}>
                <h1>{topic.title}</h1>
                <span>{topic.hot}人参与中</span>
                <p>{topic.content}</p>
              </div>
            </header>
            <div className={styles.posts}>
              <PostRows list={feed.posts} from="collection" />
            </div>
          </PullToRefresh>
          <footer className={styles.bar}>
            <LGBtn height={40} titleSize={16} onTap={() => void Navigator.push('SOCIAL_RELEASE', topic)}>
              # 参与话题
            </LGBtn>
          </footer>
        </>
      ) : (
        <LoadingPage onRetry={hasFailed ? () => void load() : undefined} />
      )}
      <FloatingBack onBack={() => close()} />
    </>
  )
})
