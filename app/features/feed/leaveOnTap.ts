import type { MouseEvent } from 'react'
import type { CommentBar } from '@/services/feed/commentBar'
import { closeKeyboard } from '@/ui/closeKeyboard'

/** For the part of a page above its bar: a tap that no control takes ends the writing. */
export const leaveOnTap =
  (bar: CommentBar) =>
  ({ target }: MouseEvent): void => {
    if ((target as Element).closest('button:enabled')) return
    closeKeyboard()
    bar.leave()
  }
