/*
 * Lists the agreements held by `AgreementData` as links. A tap passes on the id and title only, so
 * the page that opens has to get the text by id.
 */
import { SystemConfig } from '@/core/systemConfig'
import { Navigator } from '@/navigation/navigator'
import type { PageProps } from '@/navigation/routeTable'
import { AgreementData } from '@/services/settings/agreementData'
import { HeldView } from '@/ui/HeldView'
import { observer } from '@/ui/observer'
import { LinkRow, Rows } from './Rows'
import { SettingsPage } from './SettingsPage'

/** Ids of the agreements that are hidden while `isAuditMode` is true. */
const HIDDEN_IN_AUDIT = [6, 8]

/** All agreements and rules. */
export default observer(function AgreementCenter({ close }: PageProps) {
  // In audit mode, ids 5, 6, 7 and 8 leave the rows 5 and 7; otherwise the first half of the
  // filter is true for each agreement and the id is not looked at.
  const { isAuditMode } = SystemConfig
  return (
    <SettingsPage title="协议中心" onBack={() => close()}>
      <HeldView held={AgreementData}>
        {(agreements) => (
          <Rows>
            {agreements
              .filter(({ id }) => !isAuditMode || !HIDDEN_IN_AUDIT.includes(id))
              .map(({ id, title }) => (
                <LinkRow
                  key={id}
                  title={title}
                  onTap={() => void Navigator.push('AGREEMENT_INFO', { id, title })}
                />
              ))}
          </Rows>
        )}
      </HeldView>
    </SettingsPage>
  )
})
