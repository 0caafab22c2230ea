import { defineConfig } from 'vite'
import { alias } from '../vite.config.ts'

export default defineConfig({
  resolve: { alias },
  publicDir: false,
  build: {
    ssr: true,
    rolldownOptions: { input: { main: 'server/main.ts', phone: 'server/people/phone/main.ts' } },
    outDir: 'dist/server',
    emptyOutDir: true,
    target: 'node20',
  },
})
