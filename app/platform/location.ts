export interface Place {
  latitude: number
  longitude: number
}

const LONGEST = 10_000
const KEPT = 60_000

/** The position of the device, at most a minute old. Fails if it is not found within ten seconds. */
export const readPlace = (): Promise<Place> =>
  new Promise((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
      reject,
      { timeout: LONGEST, maximumAge: KEPT },
    ),
  )
