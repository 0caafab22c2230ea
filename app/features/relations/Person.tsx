import type { UserSimpleListItem } from '@contract/records/discovery'
import type { ReactNode } from 'react'
import { Navigator } from '@/navigation/navigator'
import { PersonRow } from '@/ui/PersonRow'
import { PersonTags } from '@/ui/PersonTags'
import { CommonUserAvatar } from '@/ui/UserAvatar'

interface Props {
  person: UserSimpleListItem
  /** Whether a member is marked with the VIP badge. */
  showsVip?: boolean
  end: ReactNode
}

/** One person in a list. A tap opens the person's page. */
export const Person = ({ person, showsVip, end }: Props) => (
  <PersonRow
    user={showsVip ? person : { ...person, member_flg: 0 }}
    avatar={<CommonUserAvatar avatar={person.avatar} avatarFrame={person.avatar_frame} size={48} />}
    end={end}
    onTap={() => void Navigator.push('PERSONAL_PAGE', person.id)}
  >
    <PersonTags user={person} />
  </PersonRow>
)
