/** Which files of a web page are text that people and agents write, and how many a page may have. */

const TEXT = /\.(html?|css|m?js|svg|json|md|txt)$/i;
/** In bytes. */
export const LARGEST_TEXT = 1024 * 1024;

export const MOST_TEXT_FILES = 200;
export const MOST_ASSETS = 500;

/** By its path and its size in bytes. */
export const isSiteTextFile = (path: string, size: number) =>
  TEXT.test(path) && size <= LARGEST_TEXT;

/** Files in which elements can be found. */
export const isHtmlFile = (path: string) => /\.html?$/i.test(path);

/** What the list of a page's files says of one. */
export interface ListedFile {
  relPath: string;
  sizeBytes: number;
}

/** The page that comes first: the one that is named, or else the first file. */
export const entryOf = (files: readonly ListedFile[], named: unknown): string | undefined =>
  (files.find(({ relPath }) => relPath === named) ?? files[0])?.relPath;

/** The paths of those that are held as text; what is too much stays a file that is only named. */
export function heldAsText(files: readonly ListedFile[], entry: string): Set<string> {
  const texts = files.filter(({ relPath, sizeBytes }) => isSiteTextFile(relPath, sizeBytes));
  const inOrder = texts.toSorted(
    (one, other) => Number(other.relPath === entry) - Number(one.relPath === entry),
  );
  return new Set(inOrder.slice(0, MOST_TEXT_FILES).map(({ relPath }) => relPath));
}
