import { VOICE } from '@contract/codes'
import { expect, test, vi } from 'vitest'
import { wait } from '@/core/wait'
import { layers } from '@/navigation/layers'
import { Toast } from '@/navigation/toast'
import { placeCall } from './call/placeCall'
import { openMatchPage } from './match/startMatch'
import { VoiceTake } from './media/voiceTake'

const device = vi.hoisted(() => ({ status: async () => 'denied', request: vi.fn(async () => 'granted') }))
vi.mock('@/platform/permissions', () => ({ permissions: device }))
vi.mock('./call/callManager', () => ({ CallManager: { isBusy: () => false, call: null } }))
vi.mock('./media/voicePlayer', () => ({ VoicePlayer: { fprStop() {} } }))

const server = vi.fn()

test.each([
  ['a call', () => placeCall(server, { isVideo: true })],
  ['a match', () => openMatchPage(VOICE)],
  ['a recording', () => new VoiceTake({ shortest: 1, longest: 9 }).tap()],
])(
  '%s is given up without a word if the explanation of a permission closes without a tap',
  async (_, begin) => {
    const end = begin()
    await wait()
    layers.close(layers.top!) // as the end of another call does
    await end
    expect(layers.open).toEqual([])
    for (const act of [device.request, server]) expect(act).not.toHaveBeenCalled()
    expect(Toast.current).toBeNull()
  },
)
