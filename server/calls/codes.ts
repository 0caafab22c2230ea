/** The type of a call, as it travels. */
export const VIDEO = 1
export const VOICE = 2
export type CallType = typeof VIDEO | typeof VOICE
