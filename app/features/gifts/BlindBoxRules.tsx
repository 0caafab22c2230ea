import type { ReactNode } from 'react'
import styles from './GiftBlindBox.module.css'

const rules = [
  '1.在礼物栏中支付金豆给用户送出亲密盲盒，按概率可拆出特定礼物并自动赠送给收礼用户。',
  '2.盲盒礼物送出后，收礼用户按照实际拆出的礼物获得积分及魅力等级经验，送礼用户按照送出的盲盒礼物价值获得财富等级经验、倾诉值。',
  '3.赠送盲盒若拆出价值高的礼物，则会触发全站电视广播。',
]

const notes = [
  '1.本平台官方拥有本活动的最终解释权，并保留随时修改、暂停、取消、终止本活动的权利。如您遇到任何问题，请联系在线客服。',
  '2.您知悉本功能仅为互动娱乐目的，本互动功能中的礼物道具均不可以反向兑换成现金、礼物及其他有价值的财物。您承诺不使用本功能进行任何违反法律法规及平台规则、规范的活动。',
  '3.您知悉平台禁止并严厉打击任何形式的线下交易，一经发现，平台有权终止向违规账号提供服务，违规账户中的虚拟产品将被清空，由此造成的损失，由用户自行承担。',
  '4.平台反对未成年人参与相关互动玩法，请参与平台互动玩法的用户务必注意健康娱乐，适度消费。',
]

/** The rules of the blind boxes. `children` are the odds, at the end. */
export const BlindBoxRules = ({ children }: { children: ReactNode }) => (
  <section className={styles.rules}>
    <h2>活动规则</h2>
    <h3>规则说明</h3>
    {rules.map((rule) => (
      <p key={rule}>{rule}</p>
    ))}
    <h3>重要提示</h3>
    {notes.map((note) => (
      <p key={note}>{note}</p>
    ))}
    <h3>礼物概率</h3>
    {children}
  </section>
)
