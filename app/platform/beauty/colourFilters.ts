type Colour = readonly [red: number, green: number, blue: number]

/** What a colour filter does at full strength, in this order. */
export interface ColourFilter {
  /** Below 1 the middle tones become lighter, above it darker. */
  gamma: number
  saturation: number
  /** What black and white turn into. */
  black: Colour
  white: Colour
}

export const colourFilters = {
  Creamy: { gamma: 0.86, saturation: 0.86, black: [0.05, 0.03, 0.02], white: [1, 0.98, 0.94] },
  Brighten: { gamma: 0.8, saturation: 1.06, black: [-0.03, -0.03, -0.03], white: [1.01, 1.01, 1.01] },
  Fresh: { gamma: 0.84, saturation: 1.08, black: [-0.02, 0.01, 0.02], white: [0.98, 1.01, 1.02] },
  Autumn: { gamma: 1, saturation: 0.92, black: [0.05, 0.02, 0], white: [1.04, 0.96, 0.86] },
  Cool: { gamma: 0.92, saturation: 0.92, black: [-0.01, 0, 0.05], white: [0.96, 0.99, 1.06] },
  Night: { gamma: 1.2, saturation: 0.9, black: [0, 0, 0.08], white: [1.04, 1, 1.04] },
  'Film-like': { gamma: 1.02, saturation: 0.74, black: [0.05, 0.07, 0.08], white: [1.02, 0.98, 0.91] },
  Sunset: { gamma: 0.98, saturation: 1.08, black: [0.06, 0, 0.04], white: [1.06, 0.95, 0.86] },
  Cozily: { gamma: 0.9, saturation: 1, black: [0.03, 0.01, 0], white: [1.03, 0.98, 0.91] },
  Sweet: { gamma: 0.86, saturation: 1.02, black: [0.04, 0, 0.03], white: [1.03, 0.97, 0.99] },
} satisfies Record<string, ColourFilter>

export type ColourFilterName = keyof typeof colourFilters
