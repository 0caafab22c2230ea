import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vite'
import { appSettings } from './scripts/appSettings.ts'
import { className } from './scripts/className.ts'
import { firstVisit } from './scripts/firstVisit.ts'
import { namedReact } from './scripts/namedReact.ts'
import { pxToRem } from './scripts/pxToRem.ts'
import { versioned } from './scripts/version.ts'

export const alias = {
  '@/': fileURLToPath(new URL('./app/', import.meta.url)),
  '@contract/': fileURLToPath(new URL('./contract/', import.meta.url)),
}

const pictures = versioned(fileURLToPath(new URL('./app/assets/res', import.meta.url)))

export default defineConfig({
  root: 'app',
  publicDir: 'assets',
  // New users first see the consent, so its code is loaded early.
  plugins: [appSettings, firstVisit('consent'), namedReact, pictures.page],
  resolve: { alias },
  css: {
    postcss: { plugins: [pxToRem(), pictures.styles] },
    modules: { localsConvention: 'camelCaseOnly', generateScopedName: className },
  },
  build: {
    outDir: '../dist/app',
    emptyOutDir: true,
    target: 'es2022',
    assetsInlineLimit: 0,
    modulePreload: { polyfill: false },
    rolldownOptions: {
      treeshake: {
        // These files only declare things: the build leaves out what is not used.
        moduleSideEffects: [{ test: /\/contract\/|\/services\/(net|endpoints)\.ts$/, sideEffects: false }],
      },
      output: {
        codeSplitting: {
          // Few chunks, so that a tap waits for one at most. The order matters: a file goes into the first group that
          // matches it, together with everything that it imports.
          groups: [
            {
              name: 'start',
              test: /\/app\/(main\.tsx|features\/(login\/LaunchPage|main\/TouristPage|home\/TouristFriendPage))/,
            },
            { name: 'consent', test: /\/login\/AppPrivacyPopup/ },
            { name: 'login', test: /\/features\/(login\/|main\/TouristLoginBS|home\/AgeFilter)/ },
            { name: 'frame', test: /\/features\/(main|home)\// },
            { name: 'shared', test: /\/(app|contract)\//, minShareCount: 2 },
            { debugName: 'area', name: (id) => /\/(?:features|ui)\/(\w+)\//.exec(id)?.[1] ?? null },
          ],
        },
      },
    },
  },
})
