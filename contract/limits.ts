/*
 * How much a user may write, choose and record. The app takes no more, and the server refuses more.
 * Texts are counted in visible characters (`fits`), voices in whole seconds.
 */

export const LONGEST_NICKNAME = 6
export const LONGEST_INTRO = 64
export const MOST_TAGS = 10

export const LONGEST_REMARK = 14
export const LONGEST_COMMON_WORD = 64

/** A voice message in a chat. */
export const LONGEST_VOICE = 30
/** The voice introduction of a profile, or a voice greeting. */
export const OWN_VOICE = { shortest: 6, longest: 30 }

export const LONGEST_GREETING = 64
export const MOST_GREETINGS = { voice: 6, text: 8, picture: 6 }

export const LONGEST_POST = 150
export const MOST_POST_PICTURES = 3
export const LONGEST_COMMENT = 64

export const LONGEST_REPORT = 150
export const LONGEST_FEEDBACK = 180
export const MOST_REPORT_PICTURES = 6
