import type { Plugin } from 'vite'

/** Runs in the page before the app: whoever has a profile has been here. */
const fetchAhead = (files: string[]) => `if (!localStorage.getItem('profile'))
  for (const href of ${JSON.stringify(files)}) {
    const isStyle = href.endsWith('.css')
    const link = { rel: isStyle ? 'preload' : 'modulepreload', as: isStyle ? 'style' : '', crossOrigin: '', href }
    document.head.append(Object.assign(document.createElement('link'), link))
  }`

/** On a first visit, the files of this piece of the app come along with the first script. */
export const firstVisit = (piece: string): Plugin => ({
  name: 'first-visit',
  transformIndexHtml: {
    order: 'post',
    handler(_, { bundle = {} }) {
      const files = Object.keys(bundle).filter((file) => file.startsWith(`assets/${piece}-`))
      // Before the styles: a script waits for those that stand above it.
      return [
        { tag: 'script', children: fetchAhead(files.map((file) => `/${file}`)), injectTo: 'head-prepend' },
      ]
    },
  },
})
