import { Navigator } from '@/navigation/navigator'
import { PersonalUserInfoData } from '@/services/personal/personalUserInfoData'
import { tellFailure } from '@/services/tellFailure'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'

/** The edit button on the user's own page. After editing, the data of the page are fetched again. */
export function EditBar({ userId }: { userId: number }) {
  const edit = async () => {
    await Navigator.push('EDITPROFILE')
    await PersonalUserInfoData.load(userId).catch(tellFailure)
  }
  return (
    <LGBtn height={40} titleSize={16} onTap={() => void edit()}>
      <Icon name="edit" size={18} />
      编辑资料
    </LGBtn>
  )
}
