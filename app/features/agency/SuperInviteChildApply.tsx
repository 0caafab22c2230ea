import { useState } from 'react'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { Toast } from '@/navigation/toast'
import { applyForMember } from '@/services/agency/applications'
import { tellFailure } from '@/services/tellFailure'
import { AppBar } from '@/ui/AppBar'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import styles from './SuperInviteChildApply.module.css'

/** The form with which an agent applies for a new member. */
export default observer(function SuperInviteChildApply({ close }: PageProps) {
  const [number, setNumber] = useState('')
  const artificialSubmit = async () => {
    if (number === '') return Toast.show('请填写用户编号~', 'center')
    try {
      await applyForMember(number)
      Toast.show('提交成功', 'center')
      close()
    } catch (error) {
      tellFailure(error)
    }
  }
  return (
    <>
      <AppBar title="新增成员" onBack={() => close()}>
        <button type="button" onClick={() => void Navigator.push('SUPER_INVITE_APPLY_RECORD')}>
          申请记录
        </button>
      </AppBar>
      <PageBody className={styles.page}>
        <label className={styles.row}>
          已实名用户编号
          <input
            autoComplete="off"
            placeholder="请输入APP实名用户编号"
            value={number}
            onInput={(event) => setNumber(event.currentTarget.value)}
          />
        </label>
        <LGBtn height={48} onTap={artificialSubmit}>
          提交申请
        </LGBtn>
      </PageBody>
    </>
  )
})
