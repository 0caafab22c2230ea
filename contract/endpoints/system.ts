/*
 * Declares the requests under `/system`, each pairing a path with the record for the request, the
 * record for the reply and, where needed, options. `nothing` fills the place of a record that has
 * no fields: second for the request, third for the reply. Calls that report something or send an
 * SMS set `once`, while the lookups leave it out.
 */
import { endpoint, nothing, raw } from '../endpoint'
import { QuickTextRsp } from '../records/chat'
import { IdReq, ReportReq, SysReportReq, TypeReq } from '../records/common'
import { AgreementCenterRsp, ChargeSettingRsp } from '../records/config'
import {
  AcquisitionRecordReq,
  AcquisitionRecordRsp,
  AcquisitionRsp,
  AutoQuestionContent,
  AutoQuestionRsp,
  AutoQuestionTypeRsp,
} from '../records/help'
import { GetIMSigRsp, SendSmsReq, SendSmsRsp } from '../records/login'
import { GetUploadTokenRsp } from '../records/media'

// Presence, reports, uploads and the help desk.
export const getIMSig = endpoint('/system/get_im_sig', nothing, GetIMSigRsp)
export const getUploadToken = endpoint('/system/upload_token', TypeReq, GetUploadTokenRsp)
export const systemSendSms = endpoint('/system/send_sms', SendSmsReq, SendSmsRsp, {
  header: 'device',
  once: true,
})
export const onlineHeartBeat = endpoint('/system/heart', nothing, raw, { once: true })
export const appPause = endpoint('/system/app_pause', nothing, raw, { once: true })
export const appResume = endpoint('/system/app_resume', nothing, raw, { once: true })
/**
 * `SysReportReq` is an alias of `TypeReq`, so a field added there changes this request too.
 */
export const reportAppClick = endpoint('/system/report_app_click', SysReportReq, nothing, { once: true })
export const reportRegPage = endpoint('/system/report_reg_page', nothing, nothing, {
  header: 'activation',
  once: true,
})
/**
 * To report post 57, `to_user_id` is 57 and `scene` is 2; with `scene` 1 the same number means a
 * user.
 */
export const report = endpoint('/system/report', ReportReq, raw, { once: true })
/**
 * Can omit the optional target, reason and scene, but still needs `contact_type`, which is 0
 * without a contact.
 */
export const feedback = endpoint('/system/feedback', ReportReq, raw, { once: true })
export const quickText = endpoint('/system/quick_text', nothing, QuickTextRsp)
export const chargeSetting = endpoint('/system/charge_setting', nothing, ChargeSettingRsp)
export const agreementList = endpoint('/system/agreement_center', nothing, AgreementCenterRsp)
export const acquisition = endpoint('/system/acquisition', nothing, AcquisitionRsp)
export const acquisitionRecord = endpoint(
  '/system/acquisition_record',
  AcquisitionRecordReq,
  AcquisitionRecordRsp,
)
export const autoQuestion = endpoint('/system/auto_question', nothing, AutoQuestionRsp)
export const autoQuestionType = endpoint('/system/auto_question_type', TypeReq, AutoQuestionTypeRsp)
export const autoQuestionInfo = endpoint('/system/auto_question_info', IdReq, AutoQuestionContent)
