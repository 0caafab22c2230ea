import { type MouseEvent, useCallback, useEffect, useState } from 'react'
import { connectivity } from '@/platform/connectivity'
import { COSManager } from '@/services/media/cosManager'
import { withCurrentAvatar } from '@/services/defaultAvatar'
import { cx } from './cx'
import styles from './KivImg.module.css'
import { afterNextPicture } from './nextPicture'
import { rem } from './rem'

interface Props {
  /** The address as the server gave it. */
  url: string
  /** In px on a 375 px wide screen; as large as its surroundings when left out. */
  width?: number
  height?: number
  /** Loads a small copy. For pictures without `width` that are no wider than 85 px on a 375 px wide screen. */
  small?: boolean
  /** Loads a medium copy, for pictures up to 200 px on a 375 px wide screen. */
  medium?: boolean
  /** Of the corners, in px on a 375 px wide screen. */
  radius?: number
  className?: string
  /** Shows no grey box while the picture loads. Small transparent pictures need this, or the grey stays behind them. */
  hideLoading?: boolean
  onTap?: () => void
}

/** Milliseconds before attempts 2 to 4. Later attempts follow when another picture has loaded, or on a tap. */
const PAUSES = [1000, 2000, 4000]
const MOST_ATTEMPTS = 6

const SMALL = 85

/** Signs the address for each attempt, since the storage accepts a signature for one day only. */
const sign = (address: string, small?: boolean, medium?: boolean) =>
  small ? COSManager.small(address) : medium ? COSManager.medium(address) : COSManager.cosAuth(address)

/** Addresses of pictures that have already been loaded. They are drawn again without a loading sign. */
const loaded = new Set<string>()

/** Loads a picture. If that fails, tries again after a pause, when the device is online, or when others have loaded. */
function useAttempts(address: string, small?: boolean, medium?: boolean) {
  const [source, setSource] = useState(() => sign(address, small, medium))
  const [state, setState] = useState<'loading' | 'shown' | 'waiting' | 'failed'>(
    loaded.has(source) ? 'shown' : address ? 'loading' : 'failed',
  )
  const [attempt, setAttempt] = useState(0)

  const load = useCallback(
    (attempt: number) => {
      setSource(sign(address, small, medium))
      setAttempt(attempt)
      setState('loading')
    },
    [address, small, medium],
  )
  useEffect(() => {
    if (state === 'failed' && address && attempt < MOST_ATTEMPTS)
      return afterNextPicture(() => load(attempt + 1))
    if (state !== 'waiting') return
    if (connectivity.isOnline()) {
      const timer = setTimeout(() => load(attempt + 1), PAUSES[attempt])
      return () => clearTimeout(timer)
    }
    const left = new AbortController()
    connectivity.nextConnection(left.signal).then(
      () => load(0),
      () => {},
    )
    return () => left.abort()
  }, [state, address, attempt, load])

  return {
    source,
    state,
    retry: () => load(0),
    show() {
      loaded.add(source)
      setState('shown')
    },
    fail: () => setState(attempt < PAUSES.length || !connectivity.isOnline() ? 'waiting' : 'failed'),
  }
}

function Picture({
  address,
  width,
  height,
  small = width !== undefined && width <= SMALL,
  medium,
  radius,
  className,
  hideLoading,
  onTap,
}: Props & { address: string }) {
  const { source, state, retry, show, fail } = useAttempts(address, small, medium)
  const failed = state === 'failed'
  const tap = failed && address ? retry : onTap
  const isThere = state === 'loading' || state === 'shown'
  const isPending = state === 'loading' || state === 'waiting'
  // Small pictures, and those without a loading sign, need no box around them. This halves their cost in long lists.
  const isPlain = small || hideLoading
  const place = {
    className: cx(
      styles.box,
      isPending && !isPlain && styles.loading,
      isPending && !hideLoading && (small ? styles.pale : styles.shimmer),
      failed && styles.failed,
      tap && styles.tappable,
      className,
    ),
    style: { width: rem(width), height: rem(height), borderRadius: rem(radius) },
    onClick:
      tap &&
      ((event: MouseEvent) => {
        event.stopPropagation()
        tap()
      }),
  }
  if (!isThere) return <span {...place} />
  const image = {
    loading: 'lazy',
    decoding: 'async',
    alt: '',
    src: source,
    onError: fail,
  } as const
  if (isPlain) return <img {...place} {...image} />
  return (
    <span {...place}>
      <img {...image} onLoad={({ currentTarget }) => void currentTarget.decode().then(show, show)} />
    </span>
  )
}

/** A picture from a server. Its box has the full size while it loads. After a failure, a tap loads it again. */
export function KivImg(props: Props) {
  const address = withCurrentAvatar(props.url)
  return <Picture key={address} {...props} address={address} />
}
