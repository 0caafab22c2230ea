import { type ChildProcess, fork } from 'node:child_process'
import { FEMALE, MALE, VIDEO } from '@contract/codes'
import type { Account } from '../account'
import { Refusal } from '../api/refusal'
import type { Call } from '../call/call'
import type { World } from '../world'
import { type SimulatedPeople, isSimulated, keepRich, later } from './simulatedPeople'
import type { Owner, Report } from './phone/main'
import { sample } from './random'

interface Held {
  phone: ChildProcess
  /** Runs until the person answers the call, and then until the person hangs up. */
  timer?: NodeJS.Timeout
  stopListening(): void
}

/** Runs `act`, and ignores a refusal: the call or match may have ended meanwhile. */
export function tryTo(act: () => unknown): void {
  try {
    act()
  } catch (error) {
    if (!(error instanceof Refusal)) throw error
  }
}

/**
 * Lets simulated people take part in calls, each with a process of its own (`phone/main.ts`). They answer after some
 * seconds, and show a moving portrait in video calls.
 */
export class Phones {
  readonly #held = new Map<Call, Held>()
  #areWorking: Promise<boolean> | undefined

  /** `program` is the path of the built `phone/main.ts`. */
  constructor(
    private readonly world: World,
    private readonly program: string,
    private readonly people: SimulatedPeople,
  ) {
    world.phones = this
    world.calls.onStep = (call) => this.#follow(call)
  }

  /** A simulated person whom `world.calls.match` can connect with this user now. Undefined if there is none. */
  async partnerFor(user: Account): Promise<Account | undefined> {
    if (!(await this.areWorking())) return undefined
    const { world } = this
    const free = [...world.accounts.values()].filter(
      (one) => isSimulated(one) && one.sex !== user.sex && !world.calls.of(one) && !world.areApart(one, user),
    )
    return sample(free, 1)[0]
  }

  /**
   * Whether simulated people can take part in calls. On some machines, the package for that is missing: then they
   * decline every call.
   */
  areWorking(): Promise<boolean> {
    return (this.#areWorking ??= new Promise((resolve) => {
      const phone = this.#open({ seed: 0, sex: FEMALE, isVideo: false, isCaller: false })
      phone.once('message', () => resolve(phone.kill()))
      phone.once('exit', () => resolve(false))
    }))
  }

  stop(): void {
    for (const call of this.#held.keys()) this.#drop(call)
  }

  #follow(call: Call): void {
    const person = call.sides.find(isSimulated)
    if (!person) return
    if (call.end) return this.#drop(call)
    if (!this.#held.has(call)) this.#hold(call, person)
  }

  #hold(call: Call, person: Account): void {
    const { calls, rooms } = this.world
    const { pace } = this.people
    const { id, caller, callee, type } = call.placed
    const sex = person.sex === MALE ? MALE : FEMALE
    const phone = this.#open({ seed: person.id, sex, isVideo: type === VIDEO, isCaller: person === caller })
    const stopListening = rooms.listen(person, (signal) => phone.connected && phone.send(signal))
    const held: Held = { phone, stopListening }
    this.#held.set(call, held)
    keepRich(person)

    const answer = () => tryTo(() => calls.answer(person, id))
    const hangUp = () => tryTo(() => calls.stop(person, id, 'hangup'))
    const ids = { room_id: `${caller.id}-${callee.id}`, stream_id: `${person.id}-${call.other(person).id}` }
    const hear = (report: Report) => {
      if (call.end) return
      if (report === 'ready') {
        if (call.answered === null && call.allows(person, 'answer')) held.timer = later(pace.pickUp, answer)
      } else if (report === 'connected') {
        if (call.ready.has(person)) return // only reconnected
        calls.keepAlive(person, id)
        held.timer = later(pace.talk, hangUp)
        this.people.greetInCall(person, call.other(person))
      } else rooms.pass(person, rooms.tokenFor(person), { ...ids, ...report })
    }
    phone.on('message', (report: Report) => tryTo(() => hear(report)))
    phone.on('exit', () => call.answered !== null && hangUp())
  }

  #drop(call: Call): void {
    const held = this.#held.get(call)
    if (!held) return
    this.#held.delete(call)
    clearTimeout(held.timer)
    held.stopListening()
    held.phone.kill()
  }

  /** Starts the process for a call. It does not keep the server running, and ends with the server. */
  #open(owner: Owner): ChildProcess {
    const phone = fork(this.program, [JSON.stringify(owner)], { execArgv: [], stdio: 'ignore' })
    phone.on('error', (error) => this.world.log(`phone: ${error.message}`))
    phone.unref()
    phone.channel?.unref()
    return phone
  }
}
