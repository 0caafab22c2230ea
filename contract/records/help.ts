import { any, dict, int, list, opt, record, str, type Infer } from '../codec'

export const AutoQuestionGroupItem = record({ type: int, desc: str })
export type AutoQuestionGroupItem = Infer<typeof AutoQuestionGroupItem>

export const AutoQuestionItem = record({
  id: int,
  title: str,
  jump_type: int, // 1: the app shows the answer; otherwise it is at `jump_uri`
  jump_uri: opt(str),
})
export type AutoQuestionItem = Infer<typeof AutoQuestionItem>

export const AutoQuestionRsp = record({
  group: list(AutoQuestionGroupItem),
  question: dict(list(AutoQuestionItem)), // by the type of the group
})
export type AutoQuestionRsp = Infer<typeof AutoQuestionRsp>

export const AutoQuestionTypeRsp = record({ list: list(AutoQuestionItem) })
export type AutoQuestionTypeRsp = Infer<typeof AutoQuestionTypeRsp>

export const AutoQuestionContent = record({ content: str })
export type AutoQuestionContent = Infer<typeof AutoQuestionContent>

export const AcquisitionSceneItem = record({ type: int, title: str })
export type AcquisitionSceneItem = Infer<typeof AcquisitionSceneItem>

/** One kind of personal data that the app collects. */
export const AcquisitionItem = record({
  id: int,
  title: str,
  content: str, // describes the data; shown if `content` of `AcquisitionRecordRsp` is empty
  purpose: str,
  scene: list(AcquisitionSceneItem), // what the data are used for
})
export type AcquisitionItem = Infer<typeof AcquisitionItem>

export const AcquisitionRsp = record({
  base_info: list(AcquisitionItem),
  use_progress: list(AcquisitionItem),
  device: list(AcquisitionItem),
  identity: list(AcquisitionItem),
})
export type AcquisitionRsp = Infer<typeof AcquisitionRsp>

export const AcquisitionRecordReq = record({
  scene_id: int, // the id of the AcquisitionItem
  last_date: int, // period: 1 the last 7 days, 2 the last 15 days, 3 the last 30 days
  scene_type: any, // never set
  last_id: any, // never set
})
export type AcquisitionRecordReq = Infer<typeof AcquisitionRecordReq>

export const AcquisitionRecordRsp = record({
  list: dict(int), // how often the data were used, by the `type` of the scene
  content: str, // what the server has stored of the user; may be empty
  type: int, // 1 `content` is a text, 2 it is the address of a picture
})
export type AcquisitionRecordRsp = Infer<typeof AcquisitionRecordRsp>
