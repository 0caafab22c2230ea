import { System } from '@/core/tables'
import type { PageProps } from '@/navigation/routeTable'
import { greetingRecorder } from '@/services/mine/voiceRecorder'
import { Recorder } from './Recorder'

/** Records a voice greeting, which is sent when the user greets a person. */
export default function SayHelloVoiceRecord({ close }: PageProps) {
  return <Recorder recorder={greetingRecorder} prompts={System.SAY_HELLO_VOICE_TEXT} close={close} />
}
