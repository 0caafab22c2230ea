import { Reaction } from 'mobx'
import type { ReactNode } from 'react'

/** A component as it stands on a page. */
interface Instance {
  props: object
  forceUpdate(): void
  shouldComponentUpdate?: (next: object) => boolean
  componentWillUnmount?: () => void
  reading?: Reaction
}

function differ(one: object, other: object): boolean {
  const names = Object.keys(one) as (keyof typeof one)[]
  return names.length !== Object.keys(other).length || names.some((name) => one[name] !== other[name])
}

function begin(instance: Instance): Reaction {
  instance.shouldComponentUpdate = (next) => differ(instance.props, next)
  instance.componentWillUnmount = () => instance.reading!.dispose()
  return new Reaction('observer', () => instance.forceUpdate())
}

/**
 * A component that is drawn anew when its props change, or something observable that it has read. Lists hold hundreds of
 * them. Preact never draws one in vain, so there is nothing to clean up after drawings that were given up.
 */
export function observer<Component extends (props: never) => ReactNode>(draw: Component): Component {
  function Observed(this: Instance, props: never): ReactNode {
    this.reading ??= begin(this)
    let drawn: ReactNode
    let failure: { error: unknown } | undefined
    this.reading.track(() => {
      try {
        drawn = draw(props)
      } catch (error) {
        failure = { error }
      }
    })
    if (failure) throw failure.error
    return drawn
  }
  return Observed as unknown as Component
}
