import type { SubjectItemRsp } from '@contract/records/feed'
import type { PopupProps } from '@/navigation/present'
import { Icon } from '@/ui/Icon'
import { NullDataView } from '@/ui/NullDataView'
import { picture } from '@/ui/picture'
import styles from './SubjectSheet.module.css'

const HOT = 3

/** The topics that a post can belong to. */
export default function SubjectSheet({
  topics,
  close,
}: PopupProps<SubjectItemRsp> & { topics: SubjectItemRsp[] }) {
  return (
    <div className={styles.sheet}>
      <h2>选择话题</h2>
      <div className={styles.topics}>
        {topics.map((topic) => (
          <button key={topic.id} type="button" onClick={() => close(topic)}>
            <Icon name="hash" size={18} />
            {topic.title}
            {topic.hot === HOT && <img src={picture('social/hot_tag')} alt="热门" />}
          </button>
        ))}
        {topics.length === 0 && <NullDataView text="暂无话题～" />}
      </div>
    </div>
  )
}
