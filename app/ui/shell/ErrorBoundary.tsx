import { Component, type ReactNode } from 'react'
import { reportError as report } from '@/platform/crashReporter'

/** A screen that cannot be drawn leaves an empty area; the error is reported. */
export class ErrorBoundary extends Component<{ children?: ReactNode }, { failed: boolean }> {
  state = { failed: false }

  static getDerivedStateFromError() {
    return { failed: true }
  }

  componentDidCatch(error: unknown) {
    report(error)
  }

  render() {
    return this.state.failed ? null : this.props.children
  }
}
