import { System } from '@/core/tables'
import type { PageProps } from '@/navigation/routeTable'
import { introductionRecorder } from '@/services/mine/voiceRecorder'
import { Recorder } from './Recorder'

/** Records the voice that others hear on the user's page. */
export default function VoiceRecordPage({ close }: PageProps) {
  return <Recorder recorder={introductionRecorder} prompts={System.VOICE_TEXT} close={close} />
}
