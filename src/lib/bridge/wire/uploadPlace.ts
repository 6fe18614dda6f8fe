/** The folder of what people hand over and have not sent. */
const UPLOADS = 'uploads/';

/**
 * Where a file that a person hands over waits until it is sent: then it stands in the conversation under its own name.
 * The beginning of its digest keeps two of the same name apart.
 */
export function uploadPlace(sha256: string, name: string): string {
  return `${UPLOADS}${sha256.slice(0, 8)}/${fileNameOf(name)}`;
}

/** What people read of a place: the name that they know. Older conversations have their files where they waited. */
export const shownPlace = (path: string): string => waitingFile(path)?.name ?? path;

/** The name of a file where it waits, and the beginning of its digest. */
export function waitingFile(path: string): { digest: string; name: string } | undefined {
  const [, digest, name] = /^uploads\/([\da-f]{8})\/([^/]+)$/.exec(path) ?? [];
  return digest !== undefined && name !== undefined ? { digest, name } : undefined;
}

/** The last part of what a file is called elsewhere, as a name that a path can end with. */
export function fileNameOf(name: string): string {
  const last = name.normalize('NFC').split(/[/\\]/).at(-1) ?? '';
  const clean = last.replace(/\p{Cc}/gu, '').trim();
  return clean === '' || clean === '.' || clean === '..' ? 'file' : clean;
}
