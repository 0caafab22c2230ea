/*
 * Turns the answer held by `AcquisitionData` into one section of links for each category. A tap
 * passes the whole item on to the detail page, which therefore has its title, purpose and scenes
 * without looking them up by id.
 */
import type { AcquisitionRsp } from '@contract/records/help'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { AcquisitionData } from '@/services/settings/acquisitionData'
import { HeldView } from '@/ui/HeldView'
import styles from './Acquisition.module.css'
import { LinkRow, Rows } from './Rows'
import { SettingsPage } from './SettingsPage'

/**
 * Pairs a field of the answer with its heading, in the order shown on the page. The type rejects a
 * misspelled field, but a field added to the answer stays invisible until it gets a line here.
 */
const categories: [keyof AcquisitionRsp, string][] = [
  ['base_info', '用户基本信息'],
  ['use_progress', '用户使用过程信息'],
  ['identity', '用户身份信息'],
  ['device', '设备信息'],
]

/** The personal data that the app collects. */
export default function Acquisition({ close }: PageProps) {
  return (
    <SettingsPage title="个人信息收集清单" onBack={() => close()}>
      <HeldView held={AcquisitionData}>
        {(data) =>
          categories.map(([list, heading]) => (
            <section key={list} className={styles.category}>
              <h2>{heading}</h2>
              <Rows>
                {data[list].map((item) => (
                  <LinkRow
                    key={item.id}
                    title={item.title}
                    onTap={() => void Navigator.push('ACQUISITION_INFO', item)}
                  />
                ))}
              </Rows>
            </section>
          ))
        }
      </HeldView>
    </SettingsPage>
  )
}
