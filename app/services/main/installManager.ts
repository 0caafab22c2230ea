import { installAttribution, type LinkData } from '@/platform/installAttribution'

/** The invite code in the data of a link; null if there is none, or if the data cannot be read. */
function inviteCodeOf({ bindData }: LinkData): string | null {
  if (!bindData) return null
  try {
    const { invite_code } = JSON.parse(bindData) as { invite_code?: unknown }
    return typeof invite_code === 'string' ? invite_code : null
  } catch {
    return null
  }
}

/**
 * The invite codes of two links: of the first that opened the app on this device (install), and of the one that has
 * opened it now (wakeup).
 */
export const InstallManager = {
  installInviteCode: null as string | null,
  wakeupInviteCode: null as string | null,

  init(): void {
    installAttribution.start(
      (data) => (InstallManager.wakeupInviteCode = inviteCodeOf(data)),
      (data) => (InstallManager.installInviteCode = inviteCodeOf(data)),
    )
  },
}
