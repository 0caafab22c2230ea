import { autorun, configure } from 'mobx'
import { createRoot } from 'react-dom/client'
import { loadProfile } from '@/core/global'
import { hooks } from '@/core/hooks'
import { isRequestFailure } from '@/core/net/failures'
import { setNetToken } from '@/core/net/headers'
import { keepLostRequests } from '@/core/net/lostRequests'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import { routeDoor } from '@/navigation/routeTable'
import { Toast } from '@/navigation/toast'
import { backKey } from '@/platform/backKey'
import { guardAgainstCrashes } from '@/platform/crashReporter'
import { handleErrCode } from '@/services/errorCodes'
import { followTyping } from '@/services/main/typing'
import { App } from '@/ui/shell/App'

configure({ enforceActions: 'never' })

// Uncaught errors are reported as crashes, except those of failed requests.
guardAgainstCrashes(isRequestFailure)

Object.assign(hooks, {
  toast: Toast.show,
  refused: handleErrCode,
  upgradeOffered: () => void import('@/services/main/upgrade').then(({ offerUpgrade }) => offerUpgrade()),
} satisfies typeof hooks)

loadProfile(() => location.reload())
setNetToken()
keepLostRequests()
backKey.start(layers.back)
followTyping()
autorun(() => backKey.setDepth(layers.open.length))
// The build puts the launch page into the same file as this code, so the first drawing already shows the page.
void routeDoor('LAUNCH')
  .load()
  .then(() => {
    Navigator.replaceAll('LAUNCH')
    createRoot(document.getElementById('app')!).render(<App />)
  })
