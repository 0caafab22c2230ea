import { type Codec, list } from './codec'
import { endpoint, nothing, raw } from './endpoint'
import {
  SuperInviteApplyRecordRsp,
  SuperInviteApplyReq,
  SuperInviteDayProfitRsp,
  SuperInviteStatisticsReq,
  SuperInviteStatRsp,
  SuperInviteUserProfitRsp,
} from './records/agency'
import {
  CallAnswerReq,
  CallCancelReq,
  CallHangupReq,
  CallHeartReq,
  CallInfo,
  CallInviteReq,
  CallRecordListRsp,
  CallRejectReq,
  CallVideoReq,
  CallVoiceReq,
  DetectionReq,
  FaceDetectionHangupReq,
  FaceDetectionReq,
  ZegoToken,
} from './records/call'
import {
  AccostDataRsp,
  CommonWordAddReq,
  CommonWordRsp,
  EmojiPackRsp,
  IntimacyConfigRsp,
  QuickTextRsp,
  SetOnlineNoticeReq,
  SetRemarkReq,
  UserIntimacyRsp,
} from './records/chat'
import {
  CommonStatusRsp,
  DataExport,
  IdReq,
  IdRsp,
  LastIdReq,
  MapRsp,
  PageReq,
  ReportReq,
  SysReportReq,
  TypeReq,
  UserIdReq,
} from './records/common'
import {
  AgreementCenterRsp,
  BannerReq,
  BannerRsp,
  ChargeSettingRsp,
  OpenAppConfigRsp,
  SystemConfigRsp,
  VersionReq,
  VersionRsp,
} from './records/config'
import {
  NearReq,
  NearRsp,
  RecentVisitRsp,
  RecommendReq,
  RecommendRsp,
  UserSimpleListRsp,
} from './records/discovery'
import { DramaItem, DramaReportReq, DramaReq, DramaRsp } from './records/drama'
import {
  CheckExchangePrivacyRsp,
  ExchangeRecordRsp,
  ExchangeRsp,
  FemaleGrowUpRsp,
  UserCoinRecordRsp,
  UserScoreRecordRsp,
  WithdrawAccountReq,
  WithdrawAccountRsp,
} from './records/earnings'
import {
  DynamicCommentListItem,
  DynamicCommentListRsp,
  DynamicCommentReq,
  DynamicItemRsp,
  DynamicListReq,
  DynamicListRsp,
  DynamicReleaseReq,
  SubjectItemRsp,
  SubjectListRsp,
} from './records/feed'
import {
  BlindBoxRankReq,
  BlindBoxRankRsp,
  BoxInfoReq,
  BoxInfoRsp,
  GiftGiveReq,
  GiftGiveRsp,
  GiftRsp,
  GiveBlindBoxReq,
  GiveBlindBoxRsp,
  KnapsackGiftGiveRsp,
  KnapsackOwnGiftRsp,
} from './records/gift'
import {
  AcquisitionRecordReq,
  AcquisitionRecordRsp,
  AcquisitionRsp,
  AutoQuestionContent,
  AutoQuestionRsp,
  AutoQuestionTypeRsp,
} from './records/help'
import {
  IMChatDialogInfo,
  IMChatDialogInfoReq,
  IMTestReq,
  RevokeMsgReq,
  SendMediaMsgReq,
  SendMediaMsgRsp,
} from './records/im'
import {
  ChangeBindPhoneReq,
  CheckBindPhoneRsp,
  CodeReq,
  GetIMSigRsp,
  InitUserReq,
  LoginReq,
  LoginRsp,
  OneKeyLoginReq,
  SendSmsReq,
  SendSmsRsp,
  SetCityReq,
  SetCityRsp,
  TeenagersModeReq,
  TeenagersModeRsp,
  VerifyTimeCheckReq,
  WxLoginReq,
} from './records/login'
import {
  AppoReq,
  AppoRsp,
  GrabCallAnswerReq,
  GrabCallHangupReq,
  GrabCallListReq,
  GrabCloseReq,
  GrabFemaleWaitReq,
  GrabHeartReq,
  GrabMaleWaitReq,
  GrabStartMatchReq,
  TryChatRsp,
  VideoFlipAnswerReq,
  VideoFlipCallReq,
  VideoFlipFemaleHistory,
  VideoFlipFemaleHistoryReq,
  VideoFlipMaleHistory,
} from './records/matching'
import {
  AddUserPicReq,
  AddUserVideoReq,
  AddUserVoiceReq,
  DeleteMediaReq,
  FaceVerifyReq,
  GetUploadTokenRsp,
  RealNameIdentifyReq,
  RealNameIdentifyVReq,
  RealPersonIdentifyReq,
  SetDefaultSayHiReq,
  UserIdentify,
  UserMedia,
  UserMediaSayHelloReq,
  UserMediaSayHelloRsp,
  UserReadRuleReq,
} from './records/media'
import {
  SearchUserReq,
  SearchUserRsp,
  ToChatUserInfo,
  ToUserInfo,
  UserNicknameRsp,
  UserProfile,
} from './records/otherUser'
import {
  BuyVPReq,
  FinishRechargeRemindReq,
  ItemBuyRsp,
  ItemListRsp,
  ItemOwnListRsp,
  RechargeBuyRsp,
  RechargeRemindData,
  RechargeRsp,
  VPConfig,
} from './records/shop'
import { CallAnswerInfo, CallEndInfo, CallStopInfo } from './records/signals'
import {
  CoinPoolCarveupRsp,
  CoinPoolRankReq,
  CoinPoolRankRsp,
  CoinPoolRsp,
  SignTaskRsp,
  TaskAwardRsp,
  TaskListRsp,
} from './records/task'
import {
  EditUserProfileReq,
  EditUserSystemProfileReq,
  NotifyUnreadRsp,
  UserAccountInfo,
  UserAccountOther,
  UserFollowRuleData,
  UserInfo,
  UserStatisticInfo,
} from './records/user'

/** A list without a record around it; an empty text means that there is none. */
const bareList = <T>(element: Codec<T>): Codec<T[]> => {
  const elements = list(element)
  return { read: (value) => (value === '' ? [] : elements.read(value)), write: elements.write }
}

const bareDramas = bareList(DramaItem)
const dramas: Codec<DramaRsp> = {
  read: (value) => ({ list: bareDramas.read(value) }),
  write: (value) => bareDramas.write(value.list),
}

export const endpoints = {
  // sign-in
  login: endpoint('/auth/login', LoginReq, LoginRsp, { header: 'device', once: true }),
  wxLogin: endpoint('/auth/wx_login', WxLoginReq, LoginRsp, { header: 'device', once: true }),
  oneKeyLogin: endpoint('/auth/flash_login', OneKeyLoginReq, LoginRsp, { header: 'device', once: true }),
  sendSms: endpoint('/auth/send_sms', SendSmsReq, SendSmsRsp, { header: 'device', once: true }),
  logout: endpoint('/auth/logout', nothing, raw, { once: true }),
  imTest: endpoint('/auth/test_message', IMTestReq, raw, { once: true }),

  // own account and profile
  getUserInfo: endpoint('/user/info', nothing, UserInfo),
  getUserProfile: endpoint('/user/information', nothing, UserProfile),
  userStatisticInfo: endpoint('/user/statistic_info', nothing, UserStatisticInfo),
  getUserIdentify: endpoint('/user/identify', nothing, UserIdentify),
  userNickname: endpoint('/user/nickname', nothing, UserNicknameRsp),
  initUser: endpoint('/user/init_edit', InitUserReq, raw, { once: true }),
  editUserProfile: endpoint('/user/edit', EditUserProfileReq, raw),
  setUserProfile: endpoint('/user/app_set_profile', EditUserSystemProfileReq, raw),
  setAvatar: endpoint('/user/avatar', RealPersonIdentifyReq, raw),
  setCity: endpoint('/user/set_city', SetCityReq, SetCityRsp),
  toUserInfo: endpoint('/user/to_info', UserIdReq, ToUserInfo),
  toChatUserInfo: endpoint('/user/to_chat_info', UserIdReq, ToChatUserInfo),
  femaleGrowUp: endpoint('/user/grow_up', nothing, FemaleGrowUpRsp),
  bindInviteCode: endpoint('/user/bind_invite_code', CodeReq, IdRsp, { once: true }),
  checkBindPhoneCode: endpoint('/user/check_bind_phone_code', CodeReq, CheckBindPhoneRsp, { once: true }),
  changeBindPhone: endpoint('/user/check_unbound_phone_code', ChangeBindPhoneReq, raw, { once: true }),
  logoff: endpoint('/user/logoff', CodeReq, raw, { once: true }),
  getRealFollowRule: endpoint('/user/get_real_follow_rule', nothing, UserFollowRuleData),
  readFollowRule: endpoint('/user/real_follow_rule', UserReadRuleReq, nothing),
  verifyTimeCheck: endpoint('/user/real_num_check', VerifyTimeCheckReq, nothing, {
    header: 'device',
    once: true,
  }),
  realPersonIdentify: endpoint('/user/real_person_identify', RealPersonIdentifyReq, raw, { once: true }),
  realNameIdentify: endpoint('/user/real_name_identify', RealNameIdentifyReq, raw, { once: true }),
  realNameIdentify_v: endpoint('/user/real_name_identify_v', RealNameIdentifyVReq, raw, { once: true }),

  // identity detection
  faceVerify: endpoint('/detection/live_face', FaceVerifyReq, CommonStatusRsp, {
    header: 'device',
    once: true,
  }),

  // media and greetings
  getUserMedia: endpoint('/user_media/get', nothing, UserMedia),
  addUserPic: endpoint('/user_media/picture', AddUserPicReq, IdRsp, { once: true }),
  addUserVoice: endpoint('/user_media/voice', AddUserVoiceReq, IdRsp, { once: true }),
  addUserVideo: endpoint('/user_media/video', AddUserVideoReq, raw, { once: true }),
  deleteMedia: endpoint('/user_media/del', DeleteMediaReq, raw),
  sayHelloList: endpoint('/user_media/say_hello', TypeReq, UserMediaSayHelloRsp),
  createSayHello: endpoint('/user_media/create_say_hello', UserMediaSayHelloReq, IdRsp, { once: true }),
  setDefaultSayHi: endpoint('/user_media/default_say_hi', SetDefaultSayHiReq, raw),
  delSayHello: endpoint('/user_media/del_say_hello', IdReq, raw),

  // configuration, reports and help desk
  openAppConfig: endpoint('/system/open_app_config', nothing, OpenAppConfigRsp, { header: 'version' }),
  systemConfig: endpoint('/system/config', nothing, SystemConfigRsp, { header: 'device' }),
  version: endpoint('/system/version', VersionReq, VersionRsp, { header: 'device' }),
  getIMSig: endpoint('/system/get_im_sig', nothing, GetIMSigRsp),
  getUploadToken: endpoint('/system/upload_token', TypeReq, GetUploadTokenRsp),
  systemSendSms: endpoint('/system/send_sms', SendSmsReq, SendSmsRsp, { header: 'device', once: true }),
  banner: endpoint('/system/banner', BannerReq, BannerRsp),
  onlineHeartBeat: endpoint('/system/heart', nothing, raw, { once: true }),
  appPause: endpoint('/system/app_pause', nothing, raw, { once: true }),
  appResume: endpoint('/system/app_resume', nothing, raw, { once: true }),
  reportAppClick: endpoint('/system/report_app_click', SysReportReq, nothing, { once: true }),
  reportRegPage: endpoint('/system/report_reg_page', nothing, nothing, { header: 'activation', once: true }),
  reportActivation: endpoint('/system/report_activation', nothing, nothing, {
    header: 'activation',
    once: true,
  }),
  report: endpoint('/system/report', ReportReq, raw, { once: true }),
  feedback: endpoint('/system/feedback', ReportReq, raw, { once: true }),
  quickText: endpoint('/system/quick_text', nothing, QuickTextRsp),
  chargeSetting: endpoint('/system/charge_setting', nothing, ChargeSettingRsp),
  agreementList: endpoint('/system/agreement_center', nothing, AgreementCenterRsp),
  acquisition: endpoint('/system/acquisition', nothing, AcquisitionRsp),
  acquisitionRecord: endpoint('/system/acquisition_record', AcquisitionRecordReq, AcquisitionRecordRsp),
  autoQuestion: endpoint('/system/auto_question', nothing, AutoQuestionRsp),
  autoQuestionType: endpoint('/system/auto_question_type', TypeReq, AutoQuestionTypeRsp),
  autoQuestionInfo: endpoint('/system/auto_question_info', IdReq, AutoQuestionContent),

  // teenager mode
  adolescentModeStatus: endpoint('/adolescent_mode/status', nothing, TeenagersModeRsp),
  adolescentModeOpen: endpoint('/adolescent_mode/open', TeenagersModeReq, TeenagersModeRsp),
  adolescentModeClose: endpoint('/adolescent_mode/close', TeenagersModeReq, TeenagersModeRsp),

  // chat
  accost: endpoint('/chat/accost', IdReq, AccostDataRsp, { once: true }),
  getChatDialogInfo: endpoint('/chat/chat_dialog_info', IMChatDialogInfoReq, bareList(IMChatDialogInfo)),
  userIntimacy: endpoint('/chat/user_intimacy', IdReq, UserIntimacyRsp),
  chatIntimacyConfig: endpoint('/chat/intimacy_config', nothing, IntimacyConfigRsp),
  tryChat: endpoint('/chat/try_chat', nothing, TryChatRsp),
  getCommonWord: endpoint('/chat/common_word', nothing, CommonWordRsp),
  addCommonWord: endpoint('/chat/add_common_word', CommonWordAddReq, IdRsp, { once: true }),
  delCommonWord: endpoint('/chat/del_common_word', IdReq, raw),
  chatEmoji: endpoint('/chat/emoji', nothing, EmojiPackRsp),
  sendMediaMsg: endpoint('/chat/send_media_message', SendMediaMsgReq, SendMediaMsgRsp, { once: true }),
  revokeMsg: endpoint('/chat/msg_roll_back', RevokeMsgReq, nothing),
  setRemark: endpoint('/chat/set_remark', SetRemarkReq, nothing),
  setOnlineNotice: endpoint('/chat/set_online_notice', SetOnlineNoticeReq, nothing),
  setOpenHide: endpoint('/chat/set_stealth', SetOnlineNoticeReq, nothing),
  intimacyList: endpoint('/chat/intimacy_list', PageReq, UserSimpleListRsp),
  guardMineList: endpoint('/chat/guard_mine_list', PageReq, UserSimpleListRsp),
  iGuardList: endpoint('/chat/i_guard_list', PageReq, UserSimpleListRsp),

  // calls
  callVideo: endpoint('/call/video_call', CallVideoReq, CallInfo, { once: true }),
  callVoice: endpoint('/call/voice_call', CallVoiceReq, CallInfo, { once: true }),
  callInvite: endpoint('/call/invite_call', CallInviteReq, CallInfo, { once: true }),
  callAnswer: endpoint('/call/answer', CallAnswerReq, CallAnswerInfo, { once: true }),
  callReject: endpoint('/call/reject', CallRejectReq, CallStopInfo, { once: true }),
  callCancel: endpoint('/call/cancel', CallCancelReq, CallStopInfo, { once: true }),
  callHangup: endpoint('/call/hangup', CallHangupReq, CallEndInfo, { once: true }),
  callHeart: endpoint('/call/heart', CallHeartReq, raw, { once: true }),
  startDetection: endpoint('/call/start_detection', DetectionReq, raw, { once: true }),
  faceDetection: endpoint('/call/face_detection', FaceDetectionReq, raw, { once: true }),
  faceDetectionHangup: endpoint('/call/face_detection_hangup', FaceDetectionHangupReq, raw, { once: true }),
  getZegoToken: endpoint('/call/get_zego_token', nothing, ZegoToken),
  callRecord: endpoint('/call/record', PageReq, CallRecordListRsp),
  startWaitHeart: endpoint('/call/start_wait_heart', nothing, raw, { once: true }),
  closeWaitHeart: endpoint('/call/close_wait_heart', nothing, raw, { once: true }),

  // random matching
  grabMaleWait: endpoint('/grab_chat/male_wait', GrabMaleWaitReq, raw, { once: true }),
  grabFemaleWait: endpoint('/grab_chat/female_wait', GrabFemaleWaitReq, raw, { once: true }),
  grabMatch: endpoint('/grab_chat/match', GrabStartMatchReq, raw, { once: true }),
  grabHeart: endpoint('/grab_chat/heartbeat', GrabHeartReq, raw, { once: true }),
  grabClose: endpoint('/grab_chat/close', GrabCloseReq, raw, { once: true }),
  grabAnswer: endpoint('/grab_chat/answer', GrabCallAnswerReq, CallInfo, { once: true }),
  grabHangup: endpoint('/grab_chat/hangup', GrabCallHangupReq, CallEndInfo, { once: true }),
  grabList: endpoint('/grab_chat/list', GrabCallListReq, UserSimpleListRsp),

  // one-key video dial-out
  videoFlipCall: endpoint('/video_flip/call', VideoFlipCallReq, raw, { once: true }),
  videoFlipHeartBeat: endpoint('/video_flip/heartbeat', nothing, raw, { once: true }),
  closeVideoFlip: endpoint('/video_flip/close', nothing, raw, { once: true }),
  videoFlipAnswer: endpoint('/video_flip/answer', VideoFlipAnswerReq, CallInfo, { once: true }),
  videoFlipMaleHistory: endpoint('/video_flip/history', nothing, VideoFlipMaleHistory),
  videoFlipFemaleHistory: endpoint(
    '/video_flip/female_history',
    VideoFlipFemaleHistoryReq,
    VideoFlipFemaleHistory,
  ),

  // discovery
  recommendList: endpoint('/user_recommend', RecommendReq, RecommendRsp),
  nearList: endpoint('/user_recommend/near', NearReq, NearRsp),
  appoList: endpoint('/user_recommend/appo_v2', AppoReq, AppoRsp),
  recentVisit: endpoint('/user_recommend/recent_visit', PageReq, RecentVisitRsp),
  searchUser: endpoint('/user_recommend/search_user', SearchUserReq, SearchUserRsp),
  closeVideoPopup: endpoint('/user_recommend/close_video_popup', nothing, raw, { once: true }),
  closeWiringPopup: endpoint('/user_recommend/close_wiring_popup', nothing, raw, { once: true }),
  touristRecommendList: endpoint('/tourist/recommend', RecommendReq, RecommendRsp),
  touristBanner: endpoint('/tourist/banner', BannerReq, BannerRsp),

  // relations
  follow: endpoint('/interact/follow', UserIdReq, UserStatisticInfo),
  black: endpoint('/interact/black', UserIdReq, raw),
  followList: endpoint('/interact/follow_list', PageReq, UserSimpleListRsp),
  followMineList: endpoint('/interact/follow_mine_list', PageReq, UserSimpleListRsp),
  mutualFollowList: endpoint('/interact/mutual_follow_list', PageReq, UserSimpleListRsp),
  blackList: endpoint('/interact/black_list', PageReq, UserSimpleListRsp),
  guardRank: endpoint('/interact/guard_rank', IdReq, UserSimpleListRsp),
  notifyUnread: endpoint('/interact/notify_unread', nothing, NotifyUnreadRsp),

  // social feed
  dynamicList: endpoint('/dynamic/list', DynamicListReq, DynamicListRsp),
  dynamicNearList: endpoint('/dynamic/near_list', PageReq, DynamicListRsp),
  dynamicInfo: endpoint('/dynamic/info', IdReq, DynamicItemRsp),
  dynamicRelease: endpoint('/dynamic/release', DynamicReleaseReq, UserStatisticInfo, { once: true }),
  dynamicRemove: endpoint('/dynamic/remove', IdReq, UserStatisticInfo),
  dynamicPraise: endpoint('/dynamic/praise', IdReq, raw, { once: true }), // a second one takes it back
  dynamicComment: endpoint('/dynamic/comment', DynamicCommentReq, DynamicCommentListItem, { once: true }),
  dynamicCommentList: endpoint('/dynamic/comment_list', IdReq, DynamicCommentListRsp),
  dynamicCommentRemove: endpoint('/dynamic/remove_reply', IdReq, raw),
  getDynamicNotifyStatus: endpoint('/dynamic/get_notify_status', IMChatDialogInfoReq, MapRsp),
  getHotSubject: endpoint('/dynamic/get_hot_subject', nothing, SubjectListRsp),
  getReleaseSubject: endpoint('/dynamic/get_subject', nothing, SubjectListRsp),
  subjectInfo: endpoint('/dynamic/get_subject_info', IdReq, SubjectItemRsp),

  // gifts
  giftItem: endpoint('/gift', IdReq, GiftRsp, { header: 'version' }),
  giftGive: endpoint('/gift/give', GiftGiveReq, GiftGiveRsp, { header: 'version', once: true }),
  giveBlindBox: endpoint('/gift/give_blind_box', GiveBlindBoxReq, GiveBlindBoxRsp, { once: true }),
  boxInfo: endpoint('/gift/box_info', BoxInfoReq, BoxInfoRsp),
  blindBoxRank: endpoint('/gift/blind_box_rank', BlindBoxRankReq, BlindBoxRankRsp),
  getGiftWall: endpoint('/gift/wall', IdReq, MapRsp),

  // backpack and decoration shop
  knapsackList: endpoint('/knapsack/list', nothing, ItemListRsp),
  knapsackOwnList: endpoint('/knapsack/own_list', nothing, ItemOwnListRsp),
  knapsackBuy: endpoint('/knapsack/buy', IdReq, ItemBuyRsp, { once: true }),
  knapsackUse: endpoint('/knapsack/use', IdReq, raw),
  knapsackOwnGift: endpoint('/knapsack/own_gift_list', nothing, KnapsackOwnGiftRsp),
  knapsackUseGift: endpoint('/knapsack/use_gift', GiftGiveReq, KnapsackGiftGiveRsp, { once: true }),

  // coins and VIP
  rechargeItem: endpoint('/recharge', nothing, RechargeRsp, { header: 'device' }),
  rechargeBuy: endpoint('/recharge/buy', IdReq, RechargeBuyRsp, { header: 'device', once: true }),
  rechargeFirstBuy: endpoint('/recharge/first_buy', IdReq, RechargeBuyRsp, { header: 'device', once: true }),
  buyVP: endpoint('/vp/buy', BuyVPReq, RechargeBuyRsp, { header: 'device', once: true }),
  getVpConfig: endpoint('/vp', nothing, VPConfig),
  checkRechargeRemind: endpoint('/recharge/current_remind', nothing, RechargeRemindData),
  finishRechargeRemind: endpoint('/recharge/reply_remind', FinishRechargeRemindReq, nothing, { once: true }),

  // points, balances and ledgers
  accountInfo: endpoint('/user_account', nothing, UserAccountInfo),
  userAccountOther: endpoint('/user_account/other', nothing, UserAccountOther),
  coinRecord: endpoint('/user_account/coin_record', LastIdReq, UserCoinRecordRsp),
  scoreRecord: endpoint('/user_account/score_record', LastIdReq, UserScoreRecordRsp),
  exchangeItem: endpoint('/exchange', nothing, ExchangeRsp),
  exchangeCoin: endpoint('/exchange/coin', IdReq, UserAccountInfo, { once: true }),
  exchangeCash: endpoint('/exchange/red_envelope', IdReq, UserAccountInfo, { once: true }),
  exchangeRecord: endpoint('/exchange/record', LastIdReq, ExchangeRecordRsp),
  checkExchangePrivacy: endpoint('/exchange/view_contract', nothing, CheckExchangePrivacyRsp),
  getWithdrawAccount: endpoint('/exchange/get_withdraw_account', nothing, WithdrawAccountRsp),
  setWithdrawAccount: endpoint('/exchange/set_withdraw_account', WithdrawAccountReq, raw, { once: true }),

  // agency
  organizeStat: endpoint('/organize/stat2', IdReq, SuperInviteStatRsp),
  organizeStatDay: endpoint('/organize/stat_day2', SuperInviteStatisticsReq, SuperInviteDayProfitRsp),
  organizeStatDayExport: endpoint('/organize/stat_day_export', SuperInviteStatisticsReq, DataExport),
  organizeStatChildMember: endpoint(
    '/organize/stat_child_member2',
    SuperInviteStatisticsReq,
    SuperInviteUserProfitRsp,
  ),
  organizeStatChildMemberExport: endpoint(
    '/organize/stat_child_member_export',
    SuperInviteStatisticsReq,
    DataExport,
  ),
  organizeApply: endpoint('/organize/apply', SuperInviteApplyReq, raw, { once: true }),
  organizeApplyRecord: endpoint('/organize/apply_record', PageReq, SuperInviteApplyRecordRsp),

  // tasks
  taskList: endpoint('/task/get', nothing, TaskListRsp),
  taskGet: endpoint('/task/task_get', IdReq, TaskAwardRsp, { once: true }),
  sign: endpoint('/task/sign', TypeReq, TaskAwardRsp, { header: 'version', once: true }),
  signTask: endpoint('/task/sign_task', TypeReq, SignTaskRsp, { header: 'version' }),

  // coin pool
  coinPool: endpoint('/coin_pool', nothing, CoinPoolRsp),
  coinPoolRank: endpoint('/coin_pool/rank', CoinPoolRankReq, CoinPoolRankRsp),
  carveCoinPool: endpoint('/coin_pool/carve_up', nothing, CoinPoolCarveupRsp, { once: true }),

  // short dramas
  drama: endpoint('/short_player', DramaReq, dramas),
  dramaHistory: endpoint('/short_player/history', DramaReq, dramas),
  dramaReport: endpoint('/short_player/report', DramaReportReq, raw, { once: true }),
}
export type Endpoints = typeof endpoints
