import { configure } from 'mobx'
import { createRoot } from 'react-dom/client'
import { loadProfile } from '@/core/global'
import { hooks } from '@/core/hooks'
import { ServerRefusal, StaleReply, TransportFailure } from '@/core/net/failures'
import { setNetToken } from '@/core/net/headers'
import { layers } from '@/navigation/layers'
import { Navigator } from '@/navigation/navigator'
import { Toast } from '@/navigation/toast'
import { backKey } from '@/platform/backKey'
import { guardAgainstCrashes } from '@/platform/crashReporter'
import { handleErrCode } from '@/services/errorCodes'
import { offerUpgrade } from '@/services/upgrade'
import { App } from '@/ui/shell/App'

configure({ enforceActions: 'never' })

// A failed request that nobody waited for is no crash: the user has been told, or need not know.
const requestFailures = [ServerRefusal, StaleReply, TransportFailure]
guardAgainstCrashes((error) => requestFailures.some((kind) => error instanceof kind))

Object.assign(hooks, {
  toast: Toast.show,
  refused: handleErrCode,
  upgradeOffered: () => void offerUpgrade(),
} satisfies typeof hooks)

loadProfile(() => location.reload())
setNetToken()
backKey.start(layers.back)
createRoot(document.getElementById('app')!).render(<App />)
Navigator.replaceAll('LAUNCH')
