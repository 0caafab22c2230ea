import { useState } from 'react'
import type { PageProps } from '@/navigation/routeTable'
import { AppBar } from '@/ui/AppBar'
import { TabTitles } from '@/ui/TabTitles'
import { SayHelloImage } from './SayHelloImage'
import { SayHelloText } from './SayHelloText'
import { SayHelloVoice } from './SayHelloVoice'

const tabs = [
  { title: '语音', Greetings: SayHelloVoice },
  { title: '文字', Greetings: SayHelloText },
  { title: '图片', Greetings: SayHelloImage },
]

/** Lets the user prepare voices, texts and pictures that are sent when the user greets a person. */
export default function SayHelloSetting({ close }: PageProps) {
  const [index, setIndex] = useState(0)
  const { Greetings } = tabs[index]!
  return (
    <>
      <AppBar title="打招呼设置" onBack={() => close()} />
      <TabTitles titles={tabs.map(({ title }) => title)} index={index} onTap={setIndex} />
      <Greetings />
    </>
  )
}
