import { threadFileAssetPath } from '#lib/bridge/files/threadFileAddress.ts';
import { libraryAssetUrl, splitArtifactLocator } from '#lib/bridge/wire/artifactAddresses.ts';
import { sandboxRelative, threadIdInPath } from '#lib/bridge/wire/workspacePaths.ts';
import { normalizeWorkspacePath } from './fileReference.ts';

/** Where a text stands that names pictures. */
export interface ImageBase {
  /** The thread whose files it belongs to. */
  threadId?: string | null;
  /** Its own path. */
  filePath?: string | null;
  /** The page that it was taken from. */
  sourceUrl?: string | null;
}

/** What a text means by the source of a picture. "none" may not be shown. */
export type ImageSource = { kind: 'none' } | { kind: 'inline' | 'remote' | 'thread'; src: string };

/** Stands for a picture that may not be shown. */
export const IMAGE_MISSING_CLASS = 'content-image-missing';

const NONE: ImageSource = { kind: 'none' };

/** A relative source leads to the page that the text was taken from, else to a file beside the text. */
export function resolveImageSource(source: string, base: ImageBase = {}): ImageSource {
  const src = source.trim();
  if (src === '') return NONE;
  if (/^data:image\/[a-z\d.+-]+[;,]/i.test(src)) return { kind: 'inline', src };
  if (/^[a-z][a-z\d+.-]*:/i.test(src)) return webAddress(src) ? { kind: 'remote', src } : NONE;

  const { threadId, filePath, sourceUrl } = base;
  const named = threadIdInPath(src);
  if (named !== null && threadId) return fileOf(named, sandboxRelative(src));
  if (sourceUrl && webAddress(sourceUrl)) {
    const { href, protocol } = URL.parse(src, sourceUrl) ?? {};
    if (href === undefined) return NONE;
    if (protocol === 'https:' || protocol === 'http:') return { kind: 'remote', src: href };
  }
  if (src.startsWith('//')) return { kind: 'remote', src: `https:${src}` };
  const artifact = splitArtifactLocator(filePath ?? '');
  if (artifact?.relPath) {
    const path = assetBeside(artifact.relPath, src);
    return path === null
      ? NONE
      : { kind: 'thread', src: libraryAssetUrl(artifact.artifactId, path) };
  }
  if (!threadId || !filePath || /^[/\\]/.test(src)) return NONE;

  const place = placeInWorkspace(filePath);
  const path = decodedPath(src.replace(/[?#].*$/s, ''));
  if (place === undefined || !path) return NONE;
  return fileOf(threadId, place.slice(0, place.lastIndexOf('/') + 1) + path);
}

/** The normal form of an address on the web; undefined for anything else. */
export function webAddress(text: string): string | undefined {
  return /^https?:\/\//i.test(text) ? URL.parse(text)?.href : undefined;
}

export function imageAttributes(source: ImageSource): Record<string, string> | null {
  switch (source.kind) {
    case 'none':
      return null;
    case 'inline':
      return { src: source.src };
    case 'thread':
      return { src: source.src, loading: 'lazy' };
    case 'remote':
      return { src: source.src, loading: 'lazy', referrerpolicy: 'no-referrer' };
  }
}

function fileOf(threadId: string, path: string): ImageSource {
  const normal = normalizeWorkspacePath(path);
  if (!normal.ok || normal.path === '' || normal.path.startsWith('/')) return NONE;
  return { kind: 'thread', src: threadFileAssetPath(threadId, normal.path) };
}

/** Runs name files by where they stand on their own disk. */
function placeInWorkspace(filePath: string): string | undefined {
  const place = sandboxRelative(filePath);
  if (place !== filePath || !/^[/\\]/.test(place)) return place;
  const threadId = threadIdInPath(filePath);
  const folder = `/threads/${threadId}/`;
  const start = filePath.toLowerCase().indexOf(folder);
  return threadId === null || start < 0 ? undefined : filePath.slice(start + folder.length);
}

/** The path of a file that a text of an artefact names; null for one that leads out of it. */
export function assetBeside(textPath: string, reference: string): string | null {
  if (/^(?:[a-z][a-z\d+.-]*:|\/\/)/i.test(reference)) return null;
  const name = decodedPath(reference.replace(/[?#].*$/s, ''));
  const folder = textPath.slice(0, textPath.lastIndexOf('/') + 1);
  const normal = normalizeWorkspacePath(folder + (name ?? ''));
  return name && normal.ok && normal.path !== '' ? normal.path.replace(/^\//, '') : null;
}

function decodedPath(path: string): string | undefined {
  try {
    return path.split('/').map(decodeURIComponent).join('/');
  } catch {
    // Such as "%E0%A4%A": no name is written so.
    return undefined;
  }
}
