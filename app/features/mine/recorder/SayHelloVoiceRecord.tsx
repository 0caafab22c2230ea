import { System } from '@/core/tables'
import type { PageProps } from '@/navigation/routeTable'
import { greetingRecorder } from '@/services/mine/voiceRecorder'
import { Recorder } from './Recorder'

/** Records a greeting that goes out when the user greets somebody. */
export default function SayHelloVoiceRecord({ close }: PageProps) {
  return <Recorder recorder={greetingRecorder} prompts={System.SAY_HELLO_VOICE_TEXT} close={close} />
}
