import { defineConfig } from 'vite'
import { alias } from '../vite.config.ts'

export default defineConfig({
  resolve: { alias },
  publicDir: false,
  build: { ssr: 'server/main.ts', outDir: 'dist/server', emptyOutDir: true, target: 'node20' },
})
