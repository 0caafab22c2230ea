/** How well the peer can be received. `Die`: not at all. */
export type Quality = 'Good' | 'Bad' | 'Die'

interface Counts {
  received: number
  lost: number
  /** Seconds from a packet to its answer. */
  delay: number
}

const MUCH_LOSS = 0.1
const LONG_DELAY = 0.6

function count(report: RTCStatsReport): Counts {
  const counts = { received: 0, lost: 0, delay: 0 }
  for (const stats of report.values()) {
    if (stats.type === 'inbound-rtp') {
      counts.received += stats.packetsReceived
      counts.lost += stats.packetsLost
    }
    if (stats.type === 'candidate-pair' && stats.nominated) counts.delay = stats.currentRoundTripTime ?? 0
  }
  return counts
}

/** Judges the connection by its delay, and by the packets that were lost since the last `judge`. */
export class QualityMeter {
  #before: Counts = { received: 0, lost: 0, delay: 0 }

  judge(report: RTCStatsReport): Quality {
    const now = count(report)
    const lost = now.lost - this.#before.lost
    const all = now.received - this.#before.received + lost
    this.#before = now
    return lost > all * MUCH_LOSS || now.delay > LONG_DELAY ? 'Bad' : 'Good'
  }
}
