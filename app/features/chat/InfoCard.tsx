import { MALE } from '@contract/codes'
import type { ToChatUserInfo } from '@contract/records/otherUser'
import type { ReactNode } from 'react'
import { ProfileTagData } from '@/core/profileTagData'
import { PersonInformation } from '@/core/personInformation'
import { Navigator } from '@/navigation/navigator'
import { UserIntimacyModel } from '@/services/chat/peerModels'
import { UserModel } from '@/services/mine/userModel'
import { KivImg } from '@/ui/KivImg'
import { observer } from '@/ui/observer'
import { picture } from '@/ui/picture'
import styles from './InfoCard.module.css'

/** The card is no longer shown if the intimacy of the user and the peer is at least this many °C. */
const FAMILIAR = 50
const TAGS = 3

const Line = ({ icon, children }: { icon: string; children?: ReactNode }) => (
  <div className={styles.line}>
    <img className={styles.icon} src={picture(`chat/${icon}`)} alt="" />
    {children}
  </div>
)

function Tags({ sex, tag }: { sex: number; tag: string }) {
  return (
    <p className={styles.tags}>
      可以和{sex === MALE ? '他' : '她'}聊聊
      {ProfileTagData.formatTag(tag)
        .slice(0, TAGS)
        .map((number) => (
          <span key={number} style={{ color: ProfileTagData.getColor(number - 1) }}>
            {` ${ProfileTagData.getOnes(number - 1)} `}
          </span>
        ))}
    </p>
  )
}

/** Introduces the peer while the user and the peer hardly know each other. */
export const InfoCard = observer(function InfoCard({ card }: { card: ToChatUserInfo }) {
  const { id, sex, constellation, city, tag } = card
  const urls = card.media_information.map(({ resource }) => String(resource ?? ''))
  const tellsNothing = constellation === 0 && urls.length === 0 && !city
  if (tellsNothing || UserIntimacyModel.get(id) >= FAMILIAR) return null
  const sign = PersonInformation.constellation[constellation - 1]
  return (
    <section className={styles.card} onClick={() => void Navigator.push('PERSONAL_PAGE', id)}>
      <Line icon="card_info">{sign && <span className={styles.chip}>星座: {sign}</span>}</Line>
      {urls.length > 0 && (
        <Line icon="card_pic">
          <div className={styles.pictures} tabIndex={0}>
            {urls.map((url, index) => (
              <KivImg
                key={index}
                url={url}
                width={50}
                height={50}
                radius={10}
                onTap={() => void Navigator.push('IMAGE_VIEWER', { index, urls })}
              />
            ))}
          </div>
        </Line>
      )}
      {city && (
        <Line icon="card_address">
          <span className={styles.city}>
            {UserModel.userInfo?.city === city ? '你们都在' : 'TA当前在'}
            {city}
          </span>
        </Line>
      )}
      {tag && (
        <Line icon="chat">
          <Tags sex={sex} tag={tag} />
        </Line>
      )}
    </section>
  )
})
