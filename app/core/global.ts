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

/** Whose a stored profile is, and whether he is signed in with it. */
const accountOf = (text: string | null) => {
  const { id, token, userInfo } = read(text)
  return [id, token, userInfo !== null].join()
}

/**
 * The owner of the session: the one record that is kept on the device, and the number of the running session.
 * Whatever changes in the record is saved at once.
 */
export const Global = observable(
  {
    profile: firstProfile(),
    /** Grows with every login and logout; a reply that was asked for under another number counts for nothing. */
    session: 0,

    get isLogined(): boolean {
      const { id, token, userInfo } = this.profile
      return id !== null && token !== null && userInfo !== null
    },
    /** 2 male, 3 female; null while signed out. */
    get sex(): number | null {
      return this.profile.userInfo?.sex ?? null
    },
    get isBlackStatus(): boolean {
      return this.profile.userInfo?.black_status === 1
    },
  },
  {},
  { autoBind: true },
)

const textOf = (profile: Profile) => JSON.stringify(Profile.write(profile))

/** What the device holds, as far as this window knows. */
let savedText: string | null = null

/** Saves the record, unless another window has signed in or out meanwhile: then this one starts again. */
function save(text: string, restart: () => void): void {
  // What came from another window must not go back: meanwhile that one may have written more.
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

/** Reads the stored record or makes the first one, and keeps it saved from then on. */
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
      // Until the user comes here, the account stays with the window in which he has signed in.
      whenInUse(restart)
    }
  })
}
