const STYLE = `
*{box-sizing:border-box}
body{margin:0;font:15px/1.7 -apple-system,"PingFang SC","Noto Sans CJK SC","Microsoft YaHei",sans-serif;color:#333;background:#fff;-webkit-text-size-adjust:100%}
article{max-width:640px;margin:auto;padding:14px 18px 32px}
h2{margin:22px 0 6px;font-size:16px;color:#222}
p{margin:8px 0}
li{margin:4px 0 4px 18px}
li::marker{color:#ff7254}
b{color:#222}
button{font:inherit;cursor:pointer}
`

/** Builds one of the web pages that the app shows inside itself. They share these styles. */
export const page = (title: string, content: string) =>
  `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1"><title>${title}</title><style>${STYLE}</style>${content}</html>`
