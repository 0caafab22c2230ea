/** Where this build of the app is distributed. */
export const ChannelManager = { platform: '5', market: '5', channel: '5', umengChannel: '应用宝' } as const
