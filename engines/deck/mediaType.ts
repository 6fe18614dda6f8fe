/** What the pictures, films and sounds of decks are, by the ending of their name. */
const TYPES = new Map([
  ['png', 'image/png'],
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['gif', 'image/gif'],
  ['svg', 'image/svg+xml'],
  ['webp', 'image/webp'],
  ['bmp', 'image/bmp'],
  ['mp4', 'video/mp4'],
  ['m4v', 'video/mp4'],
  ['mov', 'video/quicktime'],
  ['webm', 'video/webm'],
  ['mkv', 'video/x-matroska'],
  ['avi', 'video/x-msvideo'],
  ['mp3', 'audio/mpeg'],
  ['m4a', 'audio/mp4'],
  ['aac', 'audio/aac'],
  ['wav', 'audio/wav'],
  ['ogg', 'audio/ogg'],
  ['oga', 'audio/ogg'],
  ['opus', 'audio/ogg'],
  ['flac', 'audio/flac'],
]);

/** Nothing for an ending that decks do not know. */
export const mediaTypeOf = (name: string): string | undefined =>
  TYPES.get(name.slice(name.lastIndexOf('.') + 1).toLowerCase());

/** The ending that names have of files of this type. */
export const endingOf = (type: string): string | undefined =>
  [...TYPES].find(([, one]) => one === type.toLowerCase())?.[0];
