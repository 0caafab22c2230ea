import type { PageProps } from '@/navigation/routeTable'
import { AppBar } from './AppBar'
import { NullDataView } from './NullDataView'

/** Stands where a page is not built yet. */
export default function UnbuiltPage({ close }: PageProps<unknown>) {
  return (
    <>
      <AppBar onBack={() => close()} />
      <NullDataView />
    </>
  )
}
