/**
 * The former default avatars: their folders, and the parts of their addresses that show the sex. The first entry with a
 * matching folder decides.
 */
const builtInAvatars = [
  { folders: ['cn/common/avatar'], female: ['girl'], male: ['boy'] },
  { folders: ['cn/common/head', 'cn/common/portrait'], female: ['female'], male: ['male'] },
  {
    folders: ['cn/common/app'],
    female: ['/female', '/default_female', '/girl'],
    male: ['/male', '/default_male', '/boy'],
  },
]

/** The server's present default avatar if `address` is a former one, otherwise `address` itself. */
export function replaceDefaultAvatar(address: string, defaults: { male: string; female: string }): string {
  const holds = (marker: string) => address.includes(marker)
  const group = builtInAvatars.find(({ folders }) => folders.some(holds))
  // "female" also contains "male", so it is looked for first.
  if (group?.female.some(holds)) return defaults.female
  if (group?.male.some(holds)) return defaults.male
  return address
}
