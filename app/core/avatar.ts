/** Where earlier default pictures lie, and what in an address tells whom they show. The first matching folder decides. */
const builtInAvatars = [
  { folders: ['cn/common/avatar'], female: ['girl'], male: ['boy'] },
  { folders: ['cn/common/head', 'cn/common/portrait'], female: ['female'], male: ['male'] },
  {
    folders: ['cn/common/app'],
    female: ['/female', '/default_female', '/girl'],
    male: ['/male', '/default_male', '/boy'],
  },
]

/** Shows the server's present default picture in place of an earlier built-in one. */
export function replaceDefaultAvatar(address: string, defaults: { male: string; female: string }): string {
  const holds = (marker: string) => address.includes(marker)
  const group = builtInAvatars.find(({ folders }) => folders.some(holds))
  // "female" also contains "male", so it is looked for first.
  if (group?.female.some(holds)) return defaults.female
  if (group?.male.some(holds)) return defaults.male
  return address
}
