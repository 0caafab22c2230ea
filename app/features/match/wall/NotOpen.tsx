import { Navigator } from '@/navigation/navigator'
import { Net } from '@/services/net'
import { tellFailure } from '@/services/tellFailure'
import { Blocked } from './Blocked'

/** Shown to users who have not switched on the wall of videos in their settings. */
export const NotOpen = () => (
  <Blocked
    text="暂未开启速配"
    action="去开启"
    onAction={() => void Navigator.push('CHARGE_SETTING')}
    hint="如已开启,请"
    onRetry={() => Net.getUserInfo().catch(tellFailure)}
  />
)
