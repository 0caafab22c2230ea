import { Held } from '@/core/held'
import { Net } from '../net'

const KEPT = 300_000

/** The agreements and rules that the server publishes. */
export const AgreementData = new Held(async () => (await Net.agreementList()).list, KEPT)
