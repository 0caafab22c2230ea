import { installAttribution, type LinkData } from '@/platform/installAttribution'

/** The invite code in the binding data of a link. Data that cannot be read counts for nothing. */
function inviteCodeOf({ bindData }: LinkData): string | null {
  if (!bindData) return null
  try {
    const { invite_code } = JSON.parse(bindData) as { invite_code?: unknown }
    return typeof invite_code === 'string' ? invite_code : null
  } catch {
    return null
  }
}

/** Keeps the invite codes that came with the links to the app. */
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
