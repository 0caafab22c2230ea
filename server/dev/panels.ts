import { agencyPanel } from '../agency/dev'
import { feedPanel } from '../feed/dev'
import { earningsPanel } from '../earnings/dev'
import { mallPanel } from '../mall/dev'
import { matchPanel } from '../match/dev'
import { relationsPanel } from '../relations/dev'
import { settingsPanel } from '../settings/dev'
import { taskPanel } from '../tasks/dev'
import { verifyPanel } from '../verify/dev'
import { walletPanel } from '../wallet/dev'
import type { Panel } from './panel'

/** The panels of the areas, in the order of the page. */
const panels: Panel[] = [
  taskPanel,
  walletPanel,
  earningsPanel,
  agencyPanel,
  mallPanel,
  relationsPanel,
  matchPanel,
  verifyPanel,
  feedPanel,
  settingsPanel,
]

export const runs = new Map(
  panels.flatMap(({ forms }) => Object.entries(forms).map(([path, { run }]) => [`/dev/${path}`, run])),
)

/** The data from which the page draws the panels. */
export const panelList = panels.map(({ title, forms }) => ({
  title,
  forms: Object.entries(forms).map(([path, { button, fields }]) => ({
    path: `/dev/${path}`,
    button,
    fields,
  })),
}))
