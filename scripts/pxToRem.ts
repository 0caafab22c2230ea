import type { Plugin } from 'postcss'

/**
 * Turns px into rem: styles are written for a screen 375 px wide, on which 1rem is 100 px. Variables named `--screen-…`
 * keep their px.
 */
export function pxToRem(): Plugin {
  const convert = (text: string) =>
    text.replace(/(-?\d*\.?\d+)px/g, (_, number) => `${+(Number(number) / 100).toFixed(5)}rem`)
  return {
    postcssPlugin: 'px-to-rem',
    Declaration(declaration) {
      const isScreenSize = declaration.prop.startsWith('--screen-')
      if (!isScreenSize && declaration.value.includes('px')) declaration.value = convert(declaration.value)
    },
  }
}
