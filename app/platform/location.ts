export interface Place {
  latitude: number
  longitude: number
}

const LONGEST = 10_000
const KEPT = 60_000

/** Where the device is. Fails when it cannot tell within ten seconds. */
export const readPlace = (): Promise<Place> =>
  new Promise((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
      reject,
      { timeout: LONGEST, maximumAge: KEPT },
    ),
  )
