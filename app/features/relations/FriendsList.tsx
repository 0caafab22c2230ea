/*
 * Shows three lists of people in tabs, with a button on each row that changes whether the user
 * follows that person. One `RelationsState` supplies the lists, and each tab brings its own
 * function for the end of a row. `args` selects the first tab.
 */
import type { UserSimpleListItem } from '@contract/records/discovery'
import type { PageProps } from '@/navigation/routeTable'
import { toggleFollow } from '@/services/relations/relations'
import { tellFailure } from '@/services/tellFailure'
import { SmallButton } from '@/ui/SmallButton'
import { useScreen } from '@/ui/useScreen'
import { PeopleTabs } from './PeopleTabs'
import { RelationsState } from './relationsState'

const FOLLOWED = 1

/** The button that follows or unfollows a person. */
const followButton = ({ id, avatar }: UserSimpleListItem, isFollowed: boolean, text: string) => (
  <SmallButton quiet={isFollowed} onTap={() => toggleFollow(id, avatar, isFollowed).catch(tellFailure)}>
    {text}
  </SmallButton>
)

/**
 * People on the first two tabs are followed already, so their buttons unfollow without looking at
 * `follow`.
 */
const followed = (person: UserSimpleListItem) => followButton(person, true, '已关注')
const friend = (person: UserSimpleListItem) => followButton(person, true, '互相关注')
/**
 * A fan may or may not be followed back: `follow` of 1 gives the mutual text and unfollows, while
 * any other value offers to follow.
 */
const fan = (person: UserSimpleListItem) =>
  person.follow === FOLLOWED ? friend(person) : followButton(person, false, '关注')

/** People whom the user follows, friends and fans, with buttons to follow and unfollow them. */
export default function FriendsList({ args, close }: PageProps<number>) {
  const { follows, friends, fans } = useScreen(() => new RelationsState())
  const tabs = [
    { title: '关注', list: follows, end: followed },
    { title: '好友', list: friends, end: friend },
    { title: '粉丝', list: fans, end: fan },
  ]
  return <PeopleTabs title="好友列表" tabs={tabs} first={args} close={close} />
}
