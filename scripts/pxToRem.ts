import type { Plugin } from 'postcss'

/** Styles are written in px of a 375 wide canvas; 1rem is 100 of them. Variables named `--screen-…` hold px of the screen. */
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
