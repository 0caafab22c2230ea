import { Navigator } from '@/navigation/navigator'
import { PersonalUserInfoData } from '@/services/personal/personalUserInfoData'
import { Icon } from '@/ui/Icon'
import { LGBtn } from '@/ui/LGBtn'

/** Under the own page, which shows what others see: it is fetched anew after the profile has been edited. */
export function EditBar({ userId }: { userId: number }) {
  const edit = () => {
    PersonalUserInfoData.reset(userId)
    void Navigator.push('EDITPROFILE')
  }
  return (
    <LGBtn height={40} titleSize={16} onTap={edit}>
      <Icon name="edit" size={18} />
      编辑资料
    </LGBtn>
  )
}
