import { observable, reaction, runInAction } from 'mobx'
import { reportError } from '@/platform/crashReporter'
import { whenInUse } from '@/platform/lifecycle'
import { preferences } from '@/platform/preferences'
import { Profile } from './profile'

const KEY = 'profile'

const empty = () => Profile.read({})

function firstProfile(): Profile {
  return {
    ...empty(),
    topMsgTipPermit: true,
    msgVoicePermit: true,
    hasAgreeFirsttimePrivacy: false,
    hasShowFirstTimeTeenagerMode: false,
    locale: 'CN',
    popupManagerCache: { versionLastPopupTime: 0, signLastPopupTime: 0, dynamicLastPopupTime: 0 },
    effectsBeautySetting: {
      smoothIntensity: 50,
      whitenIntensity: 50,
      rosyIntensity: 50,
      sharpenIntensity: 50,
    },
    reportRecord: new Map(),
    dramaRecord: new Map(),
    isBeautyOpen: false,
  }
}

function read(text: string | null): Profile {
  if (!text) return firstProfile()
  try {
    return Profile.read(JSON.parse(text))
  } catch (error) {
    console.warn(
      '【Kivora】<profile>:stored record unreadable, starting anew',
      error instanceof SyntaxError ? '' : error,
    )
    return firstProfile()
  }
}

/** Returns a text that identifies the session of a stored profile. It differs after each login and logout. */
const accountOf = (text: string | null) => {
  const { id, token, userInfo } = read(text)
  return [id, token, userInfo !== null].join()
}

/** The session on this device: its number, and the stored profile, whose changes are saved immediately. */
export const Global = observable(
  {
    profile: firstProfile(),
    /** Grows with every login and logout. Code that has waited compares it, to drop results of an earlier session. */
    session: 0,

    get isLogined(): boolean {
      const { id, token, userInfo } = this.profile
      return id !== null && token !== null && userInfo !== null
    },
    /** 2 male, 3 female; null while signed out. */
    get sex(): number | null {
      return this.profile.userInfo?.sex ?? null
    },
    /** Whether the system has blacklisted the user. */
    get isBlackStatus(): boolean {
      return this.profile.userInfo?.black_status === 1
    },
  },
  {},
  { autoBind: true },
)

const textOf = (profile: Profile) => JSON.stringify(Profile.write(profile))

/** The text of the stored profile, as far as this window knows. */
let savedText: string | null = null

/** Saves the profile. If another window has signed in or out meanwhile, restarts this window instead. */
function save(text: string, restart: () => void): void {
  // A profile that came from another window is not written back: meanwhile that window may have changed it again.
  if (text === savedText) return
  const stored = preferences.get(KEY)
  if (stored !== savedText && accountOf(stored) !== accountOf(savedText)) return restart()
  try {
    preferences.set(KEY, text)
    savedText = text
  } catch (error) {
    // The device is full. The app goes on with what it holds, and the next change tries again.
    reportError(error)
  }
}

/**
 * Loads the stored profile, or creates a new one, and saves each change from then on. `restart` reloads the app after a
 * login or logout in another window.
 */
export function loadProfile(restart: () => void): void {
  savedText = preferences.get(KEY)
  runInAction(() => {
    Global.profile = read(savedText)
    Global.profile.netCacheConfig = { enable: true, maxAge: 30, maxCount: 100 }
  })
  reaction(
    () => textOf(Global.profile),
    (text) => save(text, restart),
  )
  preferences.onForeignChange(KEY, (text) => {
    const profile = read(text)
    if (accountOf(text) === accountOf(savedText)) {
      savedText = textOf(profile)
      Global.profile = profile
    } else if (profile.token === null) {
      restart()
    } else {
      // Waits until the user comes to this window: its restart disconnects the window in which the user has signed in.
      whenInUse(restart)
    }
  })
}
