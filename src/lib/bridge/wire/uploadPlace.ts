/** The folder of what people hand over, in the workspace of each conversation. */
export const UPLOADS = 'uploads/';

/**
 * Where a file that a person hands over stands in the workspace of a conversation. The beginning of its
 * digest keeps two of the same name apart, and one that is sent twice is there once.
 */
export function uploadPlace(sha256: string, name: string): string {
  return `${UPLOADS}${sha256.slice(0, 8)}/${fileNameOf(name)}`;
}

/** What people read of a place: the name that they know, without the folder of its digest. */
export function shownPlace(path: string): string {
  return path.replace(/^uploads\/[\da-f]{8}\/(?=[^/]+$)/, '');
}

/** The last part of what a file is called elsewhere, as a name that a path can end with. */
export function fileNameOf(name: string): string {
  const last = name.normalize('NFC').split(/[/\\]/).at(-1) ?? '';
  const clean = last.replace(/\p{Cc}/gu, '').trim();
  return clean === '' || clean === '.' || clean === '..' ? 'file' : clean;
}
