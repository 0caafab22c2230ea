/** Root of the stored files: the app signs every address below it. */
export const FILES_ROOT = '/files/'
