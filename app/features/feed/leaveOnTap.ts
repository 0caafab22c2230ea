import type { MouseEvent } from 'react'
import type { CommentBar } from '@/services/feed/commentBar'
import { closeKeyboard } from '@/ui/closeKeyboard'

/**
 * Handles taps on the part of a page above the comment bar. Except on buttons, they close the keyboard and undo the
 * choice of a comment to answer.
 */
export const leaveOnTap =
  (bar: CommentBar) =>
  ({ target }: MouseEvent): void => {
    if ((target as Element).closest('button:enabled')) return
    closeKeyboard()
    bar.leave()
  }
