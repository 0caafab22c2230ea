import { MALE, OFFICIAL, PASSED, REFUSED, REVIEWING } from '@contract/codes'
import type { DynamicItemRsp } from '@contract/records/feed'
import type { MouseEvent } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import { parseTime } from '@/core/time'
import { chatDayDistanceSimple } from '@/core/timeTexts'
import { Navigator } from '@/navigation/navigator'
import { Popup } from '@/navigation/popup'
import { Posts } from '@/services/feed/posts'
import { UserModel } from '@/services/mine/userModel'
import { tellFailure } from '@/services/tellFailure'
import { AccostButton } from '@/ui/AccostButton'
import { cx } from '@/ui/cx'
import { FramedAvatar } from '@/ui/FramedAvatar'
import { Nickname } from '@/ui/Nickname'
import { observer } from '@/ui/observer'
import { raiseShield } from '@/ui/shell/useShield'
import { DeleteButton } from './DeleteButton'
import { PostCounts } from './PostCounts'
import { PostMedia } from './PostMedia'
import { folded } from './postText'
import styles from './SocialListItem.module.css'

/** Where the post is shown: among posts of many people, on its own page, or among posts of one person or topic. */
type From = 'list' | 'detail' | 'collection'

interface Props {
  post: DynamicItemRsp
  from: From
}

async function remove(post: DynamicItemRsp): Promise<void> {
  const isForeign = !Posts.isMine(post)
  const question = isForeign ? '确认以管理员身份删除该动态吗?' : '确认删除该动态吗?'
  if (post.status !== REFUSED && !(await Popup.showCommonConfirmPopup('', question))) return
  await Posts.remove(post).then(raiseShield, tellFailure)
}

/** The classes that limit the length of a text. The post's own page shows all of it. */
const LINES = { list: styles.short, detail: undefined, collection: styles.long }

function Text({ post, from }: Props) {
  const { topic_id, topic_content: topic, content, group_flg } = post
  const isWhole = group_flg === OFFICIAL
  const { text, isCut } =
    isWhole || from !== 'list' ? { text: content, isCut: false } : folded(topic, content)
  const openTopic = (event: MouseEvent) => {
    event.stopPropagation()
    void Navigator.push('SUBJECT_INFO', topic_id)
  }
  return (
    <p className={cx(styles.text, !isWhole && LINES[from])}>
      {topic && (
        <span className={styles.topic} onClick={from === 'collection' ? undefined : openTopic}>
          #{topic}#{' '}
        </span>
      )}
      {text}
      {isCut && <span className={styles.all}>全文</span>}
    </p>
  )
}

/** One post, in a list or on its own page. */
export const SocialListItem = observer(function SocialListItem({ post, from }: Props) {
  const { user_id: userId, status, reason, location } = post
  const isMine = Posts.isMine(post)
  const isAdmin = UserModel.userInfo?.group_flg === OFFICIAL
  const time = parseTime(post.create_time)
  const avatar = post.user_avatar || SystemConfig.getDefaultAvatarBySex(post.user_sex ?? MALE)
  const nickname = post.user_nickname ?? ''
  const openPerson = () => void Navigator.push('PERSONAL_PAGE', userId)
  const isOpen = from !== 'detail' && (!isMine || status === PASSED)
  return (
    <article className={styles.card}>
      <header className={styles.header}>
        <FramedAvatar
          avatar={avatar}
          avatarFrame={post.user_avatar_frame}
          size={46}
          radius={12}
          onTap={openPerson}
        />
        <div className={styles.name} onClick={from === 'list' ? openPerson : undefined}>
          <Nickname
            user={{
              nickname,
              real_person_auth: post.real_person_auth ?? 1,
              real_name_auth: post.real_name_auth ?? 1,
              group_flg: post.group_flg,
              member_flg: post.member_flg,
            }}
          />
        </div>
        {isMine || isAdmin ? (
          <DeleteButton onTap={() => remove(post)} />
        ) : (
          post.group_flg !== OFFICIAL && (
            <AccostButton
              user={{ userId, avatar, nickname, sex: post.user_sex ?? 0, groupFlg: post.group_flg ?? 1 }}
              way="SOCIAL_LIST_ITEM"
            />
          )
        )}
      </header>
      <div
        className={styles.body}
        onClick={isOpen ? () => void Navigator.push('SOCIAL_INFO', post) : undefined}
      >
        <Text post={post} from={from} />
        <PostMedia {...post} />
        <p className={styles.time}>
          {[time && chatDayDistanceSimple(time).trim(), location].filter(Boolean).join(' · ')}
        </p>
        {isMine && status === REVIEWING && <p className={styles.review}>审核中</p>}
        {isMine && status === REFUSED && <p className={styles.refused}>审核不通过 · {reason}</p>}
        {(!isMine || status === PASSED) && <PostCounts post={post} />}
      </div>
    </article>
  )
})
