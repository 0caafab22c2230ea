/*
 * Shows the logo, the installed version, links to the agreements and the update check, and the
 * filing number. HeldView gets `SystemConfig.version`, and what it hands out is spread into the
 * props of `About`.
 */
import type { VersionRsp } from '@contract/records/config'
import { EnvConfig } from '@/core/env'
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { Toast } from '@/navigation/toast'
import { packageInfo } from '@/platform/packageInfo'
import { showUpgrade } from '@/services/main/upgrade'
import { HeldView } from '@/ui/HeldView'
import { KivImg } from '@/ui/KivImg'
import styles from './AboutUs.module.css'
import { LinkRow, Rows } from './Rows'
import { SettingsPage } from './SettingsPage'

/**
 * Built once when the module loads, so a package version of 1.2.0 reads v1.2.0 both under the name
 * and in the update row.
 */
const installed = `v${packageInfo.version}`

/**
 * Takes only `logo` from the version answer. Whether an update exists comes from `SystemConfig`,
 * not from comparing versions here.
 */
function About({ logo }: VersionRsp) {
  const { isOutdated } = SystemConfig
  // The row can be tapped in both states: it offers the upgrade if there is one, and otherwise a
  // toast says that the app is up to date.
  const update = () => (isOutdated ? showUpgrade() : Toast.show('已经是最新版本啦~', 'bottom'))
  return (
    <>
      <KivImg className={styles.logo} url={logo} />
      <h2 className={styles.name}>Kivora</h2>
      <p className={styles.version}>版本:{installed}</p>
      <Rows>
        <LinkRow title="协议中心" onTap={() => void Navigator.push('AGREEMENT_CENTER')} />
        <LinkRow title="版本更新" onTap={update}>
          {isOutdated ? <b className={styles.newer}>有新版本</b> : installed}
        </LinkRow>
      </Rows>
      <p className={styles.filing}>
        APP备案号：
        <button
          type="button"
          onClick={() => void Navigator.push('COMMON_WEB_VIEW', EnvConfig.get('FILING_URL', ''))}
        >
          {EnvConfig.get('FILING_NUMBER', '')}
        </button>
      </p>
    </>
  )
}

/** The app, its version and its rules. */
export default function AboutUs({ close }: PageProps) {
  return (
    <SettingsPage title="关于我们" onBack={() => close()}>
      <HeldView held={SystemConfig.version}>{(newest) => <About {...newest} />}</HeldView>
    </SettingsPage>
  )
}
