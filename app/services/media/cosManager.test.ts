import { expect, test, vi } from 'vitest'
import { COSManager } from './cosManager'

const config = vi.hoisted(() => ({ getCosUrl: '' }))
vi.mock('@/core/systemConfig', () => ({ SystemConfig: config }))

test.each([
  ['/files/', '/files/pop.svga', true],
  ['/files/', 'https://other.example/files/pop.svga', false],
  ['https://cdn.example', 'https://cdn.example/pop.svga', true],
  ['https://cdn.example', 'https://cdn.example.evil/pop.svga', false],
  ['', '/pop.svga', false],
])('with the storage at "%s", %s is a stored file: %s', (root, address, isStored) => {
  vi.stubGlobal('location', { href: 'https://kivora.example/' })
  config.getCosUrl = root
  expect(COSManager.isStored(address)).toBe(isStored)
})
