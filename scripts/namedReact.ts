import type { Plugin } from 'vite'

const NAMED = `import * as React from 'preact/compat'
export * from 'preact/compat'
export { React as default }`

/** Libraries import React as a whole. Made of its names, what nobody uses of it stays out of the code. */
export const namedReact: Plugin = {
  name: 'named-react',
  load: (id) => (id.endsWith('/node_modules/react/index.mjs') ? NAMED : null),
}
