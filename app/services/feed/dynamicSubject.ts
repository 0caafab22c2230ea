import type { SubjectListRsp } from '@contract/records/feed'
import { Held } from '@/core/held'
import { Net } from '../net'
import { KeptById } from './keptById'

const KEPT = 299_999

const topics = (ask: () => Promise<SubjectListRsp>) => new Held(async () => (await ask()).list, KEPT)

/** What people post about. */
export const DynamicSubject = {
  /** Offered to whoever writes a post. */
  release: topics(() => Net.getReleaseSubject()),
  hot: topics(() => Net.getHotSubject()),
}

/** What the page of a topic shows above its posts. */
export const SubjectInfoData = new KeptById((id) => Net.subjectInfo({ id }))
