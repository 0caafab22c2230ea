import { int } from '@contract/codec'
import { KeptRecords } from '@/core/keptRecords'

const MOST = 28

/** Colours of the skin, from the lightest. */
const TONES = ['\u{1F3FB}', '\u{1F3FC}', '\u{1F3FD}', '\u{1F3FE}', '\u{1F3FF}']

const faces =
  '😀😃😄😁😆😅🤣😂🙂🙃😉😊😇🥰😍🤩😘😗😚😙😋😛😜🤪😝🤑🤗🤭🤫🤔🤐🤨😐😑😶😏😒🙄😬🤥😌😔😪🤤😴😷🤒🤕🤢🤮🤧🥵🥶🥴😵🤯🤠🥳😎🤓🧐😕😟🙁😮😯😲😳🥺😦😧😨😰😥😢😭😱😖😣😞😓😩😫🥱😤😡😠🤬😈👿💀💩🤡👻👽🤖😺😸😹😻😼😽🙀😿😾🙈🙉🙊💋💌💘💝💖💗💓💞💕💔🧡💛💚💙💜🤎🖤🤍💯💢💥💫💦💨💤'
const people =
  '👋🤚✋🖖👌🤏🤞🤟🤘🤙👈👉👆👇👍👎✊👊🤛🤜👏🙌👐🤲🙏💅🤳💪👂👃👶👧🧒👦👩🧑👨👵🧓👴🙍🙎🙅🙆💁🙋🙇🤦🤷💃🕺🏃🚶'

/** Emojis that have several skin colours. */
const toned = new Set(people)

export const smileys = [...faces, ...people]

export const hasTones = (emoji: string): boolean => toned.has(emoji)

/** An emoji and its variants. */
export const variantsOf = (emoji: string): string[] => [emoji, ...TONES.map((tone) => emoji + tone)]

/** How often the user has chosen each emoji. All its skin colours count as one emoji. */
const used = new KeptRecords('emoji', int)

export const RecentEmoji = {
  /** The most used first. */
  list: (): string[] =>
    used
      .entries()
      .sort(([, one], [, other]) => other - one)
      .slice(0, MOST)
      .map(([emoji]) => emoji),

  note(emoji: string): void {
    const [base] = emoji
    used.set(base!, (used.get(base!) ?? 0) + 1)
  },
}
