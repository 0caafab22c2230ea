import { Navigator } from '@/navigation/navigator'
import { Net } from '@/services/net'
import { tellFailure } from '@/services/tellFailure'
import { Blocked } from './Blocked'

/** For whoever has switched the quick matches off. */
export const NotOpen = () => (
  <Blocked
    text="暂未开启速配"
    action="去开启"
    onAction={() => void Navigator.push('CHARGE_SETTING')}
    hint="如已开启,请"
    onRetry={() => Net.getUserInfo().catch(tellFailure)}
  />
)
