import { BannerPlace, FEMALE, MALE, VIDEO, VOICE } from '@contract/codes'
import { setting } from '@contract/environment'
import type { BannerRsp } from '@contract/records/config'
import { wallBanners } from '../activity/banners'
import { isInStealth, isOfficial } from '../account'
import { DRAMAS_ROOT } from '../drama/files'
import { FEE } from '../earnings/options'
import { noticeAccounts } from '../im/signals'
import { defaultAvatar, FILES_ROOT, logo } from '../media/files'
import { agreements, H5_ROOT } from '../web/agreements'
import { unlocks } from '../chat/intimacy'
import { GUARD_LIMIT } from '../relations/guards'
import { COUPONS } from '../call/meter'
import { CARD_POINTS } from '../im/charge'
import { MATCH_PRICES } from '../match/prices'
import { MOST_PICTURES } from '../mine/media'
import { activities } from '../activity/activities'
import type { World } from '../world'
import type { MemberHandlers, OpenHandlers } from '../api/handlers'
import { Refusal } from '../api/refusal'

const online = (world: World) =>
  world.everybody.filter((account) => world.isOnline(account) && !isInStealth(account, world.now()))

/** The customer service. */
const official = (world: World) => world.findAccount(isOfficial)!

const cards = {
  module_invite: '邀请好友，一起赚金豆',
  module_profit: '积分可兑换金豆或提现',
  module_recharge: '充值金豆，畅聊不停',
  module_fuli: '每日签到领金豆',
}

const MATCH_PAGES: number[] = [BannerPlace.VIDEO_MATCH, BannerPlace.VOICE_MATCH]

/** The pages for matches show the avatars and the number of people who are online. All other places show activities. */
function banners(world: World, type: number, sex: number): BannerRsp {
  if (!MATCH_PAGES.includes(type))
    return { list: world.tasks.offersAwards ? (activities[type] ?? []) : [], extra: null }
  const faces = online(world).filter(
    (account) => account.sex === sex && account.always_online && !isOfficial(account),
  )
  return {
    list: faces.slice(0, 8).map((account) => ({ pic: account.avatar, jump_uri: null, jump_type: 0 })),
    extra: online(world).length,
  }
}

export const openSystem = {
  openAppConfig({ world }) {
    const { id, nickname, avatar, sex, group_flg } = official(world)
    return {
      h5_url: H5_ROOT,
      user_group: 'kivora_all',
      tim_app_id: '1400000001',
      online: online(world).length,
      ali_app_id: '2021000000000001',
      show_follow_tips: '多和TA聊聊，升温后就可以关注啦',
      logo,
      wx_app_id: 'wx0000kivora0local',
      wx_customer_service_corp_id: '',
      wx_customer_service_link: '',
      cos_bucket_name: 'kivora-local',
      cos_region: 'local',
      cos_url: FILES_ROOT,
      location_key: '',
      cos_auth: setting('FILES_KEY'),
      location_purpose_key: '',
      default_avatar_male: defaultAvatar(MALE),
      default_avatar_female: defaultAvatar(FEMALE),
      default_nickname: '新朋友',
      ...cards,
      warning_tip: '温馨提示：请勿私下转账或添加站外联系方式，谨防诈骗。如遇可疑行为，请及时举报。',
      active_user_warning_tip: '',
      is_examine: 0,
      exchange_withdraw_service: FEE,
      exchange_withdraw_service_f: FEE,
      approve_account: { id, nickname, avatar, sex, group_flg },
      remove_strange_flg_day: 7,
      remove_not_strange_flg_day: 30,
      share_url: '',
      replace_text: ['微信', '支付宝', '价格', '', 'VIP'],
      open_invite: 1,
      toast_time: 3,
      popup_time: 3,
      message_roll_back_interval: 60,
      message_roll_back_num: 3,
      open_gift_remind: 1000,
      max_picture_num: MOST_PICTURES,
      open_gift_remind_interval: 0,
      open_near: 1,
      zego_video_quality: 1,
      black_device: 0,
      use_kf_type: 1,
    }
  },

  reportActivation() {},
  reportRegPage() {},

  touristBanner: ({ world }, { type }) => banners(world, type, FEMALE),
} satisfies OpenHandlers

export const system = {
  systemConfig: ({ world, me }) => ({
    notify_account: noticeAccounts.send_system_notify!,
    dynamic_account: noticeAccounts.send_dynamic_notify!,
    zego_app_id: '1000000001',
    zego_app_sign: '',
    default_avatar: defaultAvatar(me.sex),
    become_guard_limit: GUARD_LIMIT,
    customer_service: { service_time: '9:00-24:00' },
    media_message_limit_intimacy_exp: unlocks.media,
    voice_message_limit_intimacy_exp: unlocks.media,
    set_online_intimacy_unlock: unlocks.onlineNotice,
    set_stealth_intimacy_unlock: unlocks.stealth,
    private_video_intimacy_unlock: unlocks.call,
    show_follow_intimacy: unlocks.follow,
    ...cards,
    module_vp: '开通即享专属特权',
    short_play_resource_url: DRAMAS_ROOT,
    chat_setting: {
      ios_service_base: 30,
      recv_message_time: '24小时',
      chat_card_dot: CARD_POINTS,
      accost_card_dot: CARD_POINTS,
      voice_sell_time: COUPONS[VOICE].seconds,
      sell_voice_dot: COUPONS[VOICE].points,
      video_sell_time: COUPONS[VIDEO].seconds,
      sell_video_dot: COUPONS[VIDEO].points,
    },
    is_examine: 0,
    open_invite: 1,
    short_play_open_status: 1,
    super_invite_level: world.agencies.levelOf(me),
    super_invite_show_info: world.agencies.levelOf(me) > 0 ? 1 : 0,
    appo_forbid_num: 0,
    grab_chat_voi_minute_coin: MATCH_PRICES[VOICE],
    grab_chat_vid_minute_coin: MATCH_PRICES[VIDEO],
    open_female_grow_up: 1,
    zego_video_quality: 1,
    can_rollback_msg: 1,
    short_fast_video_popup: 1,
    kefu_user_id: [official(world).id],
  }),

  version: ({ world }) => ({ ...world.newestVersion, logo, md5: '' }),

  getIMSig: ({ world, me }) => ({ im_sig: world.sessions.renewImSig(me.id) }),

  // There is nothing to do here: `seen` is set by every request.
  onlineHeartBeat() {},
  appPause() {},
  appResume() {},
  reportAppClick() {},

  banner: ({ world, me }, { type }) =>
    type === BannerPlace.WALL
      ? { list: wallBanners(me.sex), extra: null }
      : banners(world, type, me.sex === MALE ? FEMALE : MALE),

  getUploadToken({ world, me }, { type }) {
    const grant = world.uploads.grant(me.id, type, world.now())
    if (!grant) throw new Refusal(400, '上传类型错误')
    return grant
  },

  agreementList: () => ({ list: agreements.map(({ id, title }) => ({ id, title })) }),
} satisfies MemberHandlers
