import type { Plugin } from 'vite'

/** A script that loads these files early on a first visit. A stored profile shows that it is not the first. */
const fetchAhead = (files: string[]) => `if (!localStorage.getItem('profile'))
  for (const href of ${JSON.stringify(files)}) {
    const isStyle = href.endsWith('.css')
    const link = { rel: isStyle ? 'preload' : 'modulepreload', as: isStyle ? 'style' : '', crossOrigin: '', href }
    document.head.append(Object.assign(document.createElement('link'), link))
  }`

/** Loads the chunk `piece` together with the first script if the browser has not opened the app before. */
export const firstVisit = (piece: string): Plugin => ({
  name: 'first-visit',
  transformIndexHtml: {
    order: 'post',
    handler(_, { bundle = {} }) {
      const files = Object.keys(bundle).filter((file) => file.startsWith(`assets/${piece}-`))
      // At the top of the head: a script waits for all style sheets above it.
      return [
        { tag: 'script', children: fetchAhead(files.map((file) => `/${file}`)), injectTo: 'head-prepend' },
      ]
    },
  },
})
