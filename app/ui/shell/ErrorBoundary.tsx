import { Component, type ReactNode } from 'react'
import { reportError as report } from '@/platform/crashReporter'

/** If its content cannot be drawn, leaves the area empty, and reports the error. */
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
