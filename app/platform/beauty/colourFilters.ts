type Colour = readonly [red: number, green: number, blue: number]

/** What a colour filter does at full strength. The fields are applied in this order. */
interface ColourFilter {
  /** How much lighter the middle tones become; below 0 darker. */
  light: number
  saturation: number
  /** What black and white turn into. */
  black: Colour
  white: Colour
}

export const colourFilters = {
  Creamy: { light: 0.2, saturation: 0.86, black: [0.05, 0.03, 0.02], white: [1, 0.98, 0.94] },
  Brighten: { light: 0.3, saturation: 1.06, black: [-0.03, -0.03, -0.03], white: [1.01, 1.01, 1.01] },
  Fresh: { light: 0.23, saturation: 1.08, black: [-0.02, 0.01, 0.02], white: [0.98, 1.01, 1.02] },
  Autumn: { light: 0, saturation: 0.92, black: [0.05, 0.02, 0], white: [1.04, 0.96, 0.86] },
  Cool: { light: 0.11, saturation: 0.92, black: [-0.01, 0, 0.05], white: [0.96, 0.99, 1.06] },
  Night: { light: -0.26, saturation: 0.9, black: [0, 0, 0.08], white: [1.04, 1, 1.04] },
  'Film-like': { light: -0.03, saturation: 0.74, black: [0.05, 0.07, 0.08], white: [1.02, 0.98, 0.91] },
  Sunset: { light: 0.03, saturation: 1.08, black: [0.06, 0, 0.04], white: [1.06, 0.95, 0.86] },
  Cozily: { light: 0.14, saturation: 1, black: [0.03, 0.01, 0], white: [1.03, 0.98, 0.91] },
  Sweet: { light: 0.2, saturation: 1.02, black: [0.04, 0, 0.03], white: [1.03, 0.97, 0.99] },
} satisfies Record<string, ColourFilter>

export type ColourFilterName = keyof typeof colourFilters
