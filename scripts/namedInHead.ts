import type { HtmlTagDescriptor, Plugin } from 'vite'

/** Names the files of a piece of the app in the page's head: they come along with the first script. */
export const namedInHead = (piece: string): Plugin => ({
  name: 'named-in-head',
  transformIndexHtml: {
    order: 'post',
    handler: (_, { bundle = {} }) =>
      Object.keys(bundle)
        .filter((file) => file.startsWith(`assets/${piece}-`))
        .map((file): HtmlTagDescriptor => {
          const rel = file.endsWith('.css') ? 'stylesheet' : 'modulepreload'
          return { tag: 'link', attrs: { rel, crossorigin: true, href: `/${file}` }, injectTo: 'head' }
        }),
  },
})
