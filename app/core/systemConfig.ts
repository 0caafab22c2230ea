import { MALE } from '@contract/codes'
import { openAppConfig, systemConfig, version } from '@contract/endpoints'
import type { OpenAppConfigRsp, SystemConfigRsp } from '@contract/records/config'
import { makeAutoObservable, observableRef } from 'mobx'
import { packageInfo } from '@/platform/packageInfo'
import { atLogout } from './account'
import { EnvConfig } from './env'
import { EventManager } from './events'
import { Global } from './global'
import { Held } from './held'
import { hooks } from './hooks'
import { untilLoaded } from './untilLoaded'

const CONFIG_DELAY = 1500
const VERSION_DELAY = 30_000
const VERSION_KEPT = 300_000

/**
 * Loads and holds the two configurations that the server sends. The open-app configuration needs no login, and stays
 * until the page is closed. The server configuration belongs to the account, and is dropped at logout.
 */
class SystemConfigReader {
  openApp: OpenAppConfigRsp | null = null
  server: SystemConfigRsp | null = null
  /**
   * True until a configuration has loaded: entries for paid features, matches and activities are hidden until then. New
   * code need not check this, since the launch page waits for the configuration. Only the login page may briefly see
   * true, if it opens because the server has refused the session at the start.
   */
  isAuditMode = true
  isOpenInvite = false
  /** The newest version of the app. */
  readonly version = new Held(() => version({ channel_id: 1, platform: 1 }), VERSION_KEPT)

  #configTimer = 0
  #versionTimer = 0
  #openAppRequest: Promise<void> | null = null
  #serverRequest: Promise<void> | null = null

  constructor() {
    makeAutoObservable(
      this,
      { openApp: observableRef, server: observableRef, version: false },
      { autoBind: true },
    )
  }

  /**
   * Loads the configurations in the background, and later checks the version. For a tourist, only loads the open-app
   * configuration.
   */
  init({ tourist }: { tourist: boolean }): void {
    void untilLoaded(this.checkOpenAppConfig)
    if (tourist || !Global.isLogined) return
    this.#configTimer ||= window.setTimeout(() => {
      this.#configTimer = 0
      void untilLoaded(this.getConfig)
    }, CONFIG_DELAY)
    this.#versionTimer ||= window.setTimeout(() => {
      this.#versionTimer = 0
      void untilLoaded(this.checkVersion)
    }, VERSION_DELAY)
  }

  /** Fetches the open-app configuration, even if it is loaded. Callers at the same time share one request. */
  getOenAppConfig(): Promise<void> {
    return (this.#openAppRequest ??= openAppConfig(undefined, { anySession: true })
      .then((config) => {
        this.openApp = config
        this.#opened(config)
      })
      .finally(() => (this.#openAppRequest = null)))
  }

  async checkOpenAppConfig(): Promise<void> {
    if (!this.openApp) await this.getOenAppConfig()
  }

  /** Fetches the server configuration, unless it is loaded. */
  async getConfig(): Promise<void> {
    if (this.server) return
    await (this.#serverRequest ??= systemConfig()
      .then((config) => {
        this.server = config
        this.#opened(config)
        EventManager.emit('MINE_PAGE_REMIND_RELOAD')
      })
      .finally(() => (this.#serverRequest = null)))
  }

  async forceUpdateConfig(): Promise<void> {
    this.server = await systemConfig()
    EventManager.emit('MINE_PAGE_REMIND_RELOAD')
  }

  /** Whether there is a newer version of the app. */
  get isOutdated(): boolean {
    return (this.version.value?.version ?? 0) > Number.parseInt(packageInfo.buildNumber, 10)
  }

  async getH5Prefix(): Promise<string> {
    await this.checkOpenAppConfig()
    return this.openApp?.h5_url ?? EnvConfig.get('H5_URL', '/h5/')
  }

  clear(): void {
    clearTimeout(this.#configTimer)
    clearTimeout(this.#versionTimer)
    this.#configTimer = this.#versionTimer = 0
    this.#serverRequest = null
    this.server = null
  }

  #opened(config: { open_invite: number }): void {
    this.isAuditMode = false
    this.isOpenInvite = config.open_invite === 1
  }

  private async checkVersion(): Promise<void> {
    await this.version.get()
    if (this.isOutdated) hooks.upgradeOffered()
  }

  // Words that the server chooses for WeChat (XW), Alipay (BFZ), price (GJ) and membership (VP).
  get XW() {
    return this.#word(0)
  }
  get BFZ() {
    return this.#word(1)
  }
  get GJ() {
    return this.#word(2)
  }
  get VP() {
    return this.#word(4)
  }
  #word(index: number): string {
    return this.openApp?.replace_text[index] ?? ''
  }

  // Settings of the open-app configuration.
  get toast_time() {
    return this.openApp?.toast_time ?? 3
  }
  get popup_time() {
    return this.openApp?.popup_time ?? 3
  }
  get getWxAppid() {
    return this.openApp?.wx_app_id ?? ''
  }
  get getApproveAccount() {
    return this.openApp?.approve_account ?? null
  }
  get use_kf_type() {
    return this.openApp?.use_kf_type ?? 2
  }
  get open_near() {
    return this.openApp?.open_near ?? 0
  }
  get getImAppid() {
    return this.openApp?.tim_app_id ?? ''
  }
  get getSysGroup() {
    return this.openApp?.user_group ?? ''
  }
  getDefaultAvatarBySex(sex: number): string {
    return (sex === MALE ? this.openApp?.default_avatar_male : this.openApp?.default_avatar_female) ?? ''
  }
  get getWarningTip() {
    return this.openApp?.warning_tip ?? ''
  }
  get getShowFollowIntimacyTips() {
    return this.openApp?.show_follow_tips ?? ''
  }
  get getPictureNum() {
    return this.openApp?.max_picture_num ?? 0
  }
  get getExchangeServiceBase() {
    return this.openApp?.exchange_withdraw_service_f ?? 6
  }
  get getOpenGiftRemind() {
    return this.openApp?.open_gift_remind ?? 0
  }
  get message_roll_back_num() {
    return this.openApp?.message_roll_back_num ?? 3
  }
  get message_roll_back_interval() {
    return this.openApp?.message_roll_back_interval ?? 60
  }
  get getCosAuthKey() {
    return this.openApp?.cos_auth ?? ''
  }
  get getCosUrl() {
    return this.openApp?.cos_url ?? ''
  }
  get getCosRegion() {
    return this.openApp?.cos_region ?? ''
  }
  get getCosBucket() {
    return this.openApp?.cos_bucket_name ?? ''
  }
  get getCurrentOnline() {
    return this.openApp?.online ?? 999
  }
  get getLogo() {
    return this.openApp?.logo ?? ''
  }

  // Settings of the server configuration.
  get getNotifyAccount() {
    return this.server?.notify_account ?? 'kv-system'
  }
  get getDynamicAccount() {
    return this.server?.dynamic_account ?? 'kv-dynamic'
  }
  get getCustomerService() {
    return this.server?.customer_service ?? {}
  }
  get getZegoAppid() {
    return this.server?.zego_app_id ?? ''
  }
  get getVidMinuteCoin() {
    return this.server?.grab_chat_vid_minute_coin ?? 30
  }
  get getVoiMinuteCoin() {
    return this.server?.grab_chat_voi_minute_coin ?? 20
  }
  get getSuperInviteLevel() {
    return this.server?.super_invite_level ?? 0
  }
  get kefu_user_id() {
    return this.server?.kefu_user_id ?? []
  }
  get short_fast_video_popup() {
    return this.server?.short_fast_video_popup === 1
  }
  get can_rollback_msg() {
    return this.server?.can_rollback_msg === 1
  }
  get isDramaOpen() {
    return this.server?.short_play_open_status === 1
  }
  get getDramaPreUrl() {
    return this.server?.short_play_resource_url ?? ''
  }
  get getDefaultAvatar() {
    return this.server?.default_avatar ?? ''
  }
  get getPrivateVideoIntimacyLimit() {
    return this.server?.private_video_intimacy_unlock ?? 0
  }
  get getShowFollowIntimacy() {
    return this.server?.show_follow_intimacy ?? 0
  }
  get getMediaMessageLimit() {
    return this.server?.media_message_limit_intimacy_exp ?? 0
  }
  get getVoiceMediaMessageLimit() {
    return this.server?.voice_message_limit_intimacy_exp ?? 0
  }
  get getSetStealthLimit() {
    return this.server?.set_stealth_intimacy_unlock ?? 0
  }
  get getSetOnlineNoticeLimit() {
    return this.server?.set_online_intimacy_unlock ?? 0
  }
  get getGuardLimit() {
    return this.server?.become_guard_limit ?? 0
  }
  get getChatSetting() {
    return this.server?.chat_setting ?? {}
  }
  get getSuperInviteShowInfo() {
    return this.server?.super_invite_show_info ?? 0
  }
  get open_female_grow_up() {
    return this.server?.open_female_grow_up ?? 0
  }
  get getModuleVP() {
    return this.server?.module_vp ?? ''
  }

  // Settings that both configurations have. The server configuration comes first.
  get getModuleInvite() {
    return (this.server ?? this.openApp)?.module_invite ?? ''
  }
  get getModuleProfit() {
    return (this.server ?? this.openApp)?.module_profit ?? ''
  }
  get getModuleRecharge() {
    return (this.server ?? this.openApp)?.module_recharge ?? ''
  }
  get getModuleFuli() {
    return (this.server ?? this.openApp)?.module_fuli ?? ''
  }
  get zego_video_quality() {
    return this.server?.zego_video_quality ?? this.openApp?.zego_video_quality ?? 1
  }
}

export const SystemConfig = new SystemConfigReader()

atLogout(SystemConfig.clear)
