import { Reaction } from 'mobx'
import type { ReactNode } from 'react'

/** A component on a page. */
interface Instance {
  props: object
  forceUpdate(): void
  shouldComponentUpdate?: (next: object) => boolean
  componentWillUnmount?: () => void
  /** Draws the component again when something changes that it has read. */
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
 * Makes a component that is drawn again when its props change, or MobX data that it has read. This code does as little
 * as possible, since lists have hundreds of such components. It needs Preact: React may draw a component without ever
 * mounting it, and nothing would then end the `Reaction`.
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
