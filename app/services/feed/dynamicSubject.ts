import type { SubjectListRsp } from '@contract/records/feed'
import { Held, HeldById } from '@/core/held'
import { Net } from '../net'

const KEPT = 299_999

const topics = (ask: () => Promise<SubjectListRsp>) => new Held(async () => (await ask()).list, KEPT)

/** The topics of posts. */
export const DynamicSubject = {
  /** The topics that can be chosen for a new post. */
  release: topics(() => Net.getReleaseSubject()),
  hot: topics(() => Net.getHotSubject()),
}

/** What the page of a topic shows above its posts. */
export const SubjectInfoData = new HeldById((id) => Net.subjectInfo({ id }), KEPT)
