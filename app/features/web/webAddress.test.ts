import { expect, test } from 'vitest'
import { resolveAddress } from './webAddress'

const root = new URL('https://kivora.example/h5/')

test.each([
  ['invite', 'https://kivora.example/h5/invite', true],
  ['https://kivora.example/h5/invite?p=1', 'https://kivora.example/h5/invite?p=1', true],
  ['https://other.example/h5/invite', 'https://other.example/h5/invite', false],
  ['https://kivora.example.evil/h5/', 'https://kivora.example.evil/h5/', false],
  ['https://kivora.example@evil.example/h5/', 'https://kivora.example@evil.example/h5/', false],
  ['http://kivora.example/h5/invite', 'http://kivora.example/h5/invite', false],
  ['https://kivora.example/files/upload.html', 'https://kivora.example/files/upload.html', false],
  ['https://kivora.example/h5/../files/x', 'https://kivora.example/files/x', false],
  ['../files/x', 'https://kivora.example/files/x', false],
  ['javascript:alert(1)', 'https://kivora.example/h5/javascript:alert(1)', true],
])('the address %s opens %s, which belongs to the app: %s', (url, href, isOwn) => {
  expect(resolveAddress(url, root)).toEqual({ href, isOwn })
})

test.each(['httpx://kivora.example', 'https://'])('the address %s opens nothing', (url) => {
  expect(resolveAddress(url, root)).toBeNull()
})
