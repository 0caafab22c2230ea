import { page } from './page'

/** Root of the web pages that the app shows inside itself. */
export const H5_ROOT = '/h5/'

const texts = import.meta.glob<string>('./agreements/*.md', { query: '?raw', import: 'default', eager: true })

export const agreements = [
  { id: 5, title: '用户协议', file: 'user' },
  { id: 2, title: '隐私政策', file: 'privacy' },
  { id: 4, title: '充值协议', file: 'recharge' },
  { id: 1, title: '实名认证协议', file: 'realName' },
  { id: 8, title: '第三方信息共享清单', file: 'thirdParties' },
]

/** Agreements that are shown only where they are needed, not in the list of all agreements. */
const terms = new Map([
  ['invite', { title: '邀请说明', file: 'invite' }],
  ['withdraw', { title: '提现服务协议', file: 'withdraw' }],
])

/**
 * The page of an agreement; null if there is none with this name. `name` is a key of `terms`, or an id, to which the
 * app may add "ex" (`agreementPath`).
 */
export function agreementPage(name: string): string | null {
  const agreement = terms.get(name) ?? agreements.find(({ id }) => name === `${id}` || name === `${id}ex`)
  if (!agreement) return null
  return page(agreement.title, `<article>${toHtml(texts[`./agreements/${agreement.file}.md`]!)}</article>`)
}

/** Turns Markdown into HTML: each line is a heading, a list entry or a paragraph, which may have bold words. */
function toHtml(text: string): string {
  return text
    .split('\n')
    .filter(Boolean)
    .map((line) => line.replace(/\*\*(.+?)\*\*/g, '<b>$1</b>'))
    .map((line) => {
      if (line.startsWith('## ')) return `<h2>${line.slice(3)}</h2>`
      return line.startsWith('- ') ? `<li>${line.slice(2)}</li>` : `<p>${line}</p>`
    })
    .join('')
}
