import type { Plugin } from 'vite'

const NAMED = `import * as React from 'preact/compat'
export * from 'preact/compat'
export { React as default }`

/** Replaces `react` by a module whose default export is a namespace: the build can then leave out what is not used. */
export const namedReact: Plugin = {
  name: 'named-react',
  load: (id) => (id.endsWith('/node_modules/react/index.mjs') ? NAMED : null),
}
