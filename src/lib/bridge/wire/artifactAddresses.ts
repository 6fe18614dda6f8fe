import { isDesktop } from '#lib/core/platform.ts';
import { assetUrl } from './assetPaths.ts';
import { bareArtifactId, type ArtifactId } from './identifiers.ts';

/** How the files of an artefact are named: each has a path within it, with slashes and none in front. */

/** Where a file lies at the service; without a version, as it is now. */
export function libraryAssetUrl(id: ArtifactId, relPath: string, version?: number | null): string {
  const query = version ? `?version=${version}` : '';
  const [artifact, path] = [bareArtifactId(id), relPath].map(encodeURIComponent);
  return `/v1/library-artifacts/${artifact}/asset/${path}${query}`;
}

/** Makes a browser keep the file in place of showing it; other addresses stay as they are. */
export function withDownloadFlag(address: string): string {
  const [path = '', query] = address.split(/\?(.*)/s);
  if (!/\/v1\/.+\/asset\//.test(path)) return address;
  if (new URLSearchParams(query).get('download') === '1') return address;
  return `${address}${query === undefined ? '?' : '&'}download=1`;
}

export const libraryDownloadUrl = (id: ArtifactId, relPath: string) =>
  withDownloadFlag(libraryAssetUrl(id, relPath));

/** Begins what names a file of an artefact wherever that lives. */
export const ARTIFACT_LOCATOR_PREFIX = 'artifact://';

export interface ArtifactLocator {
  artifactId: ArtifactId;
  /** Null for the artefact itself. */
  relPath: string | null;
}

export function splitArtifactLocator(text: string): ArtifactLocator | null {
  if (!text.startsWith(ARTIFACT_LOCATOR_PREFIX)) return null;
  const [, artifactId, relPath] = /^([^/]+)(?:\/(.*))?$/s.exec(
    text.slice(ARTIFACT_LOCATOR_PREFIX.length),
  ) ?? [null, undefined];
  return artifactId === undefined ? null : { artifactId, relPath: relPath || null };
}

/** From a path within an artefact to where an element of a page can load it. */
export function artifactMediaResolver(id: ArtifactId): (path: string) => string {
  return isDesktop ? (path) => assetUrl(id, path) : (path) => libraryAssetUrl(id, path);
}

const LOADABLE = /^(?:https?|dovrane-asset|file):\/\/|^(?:blob|data):/;
/** The desktop shell serves local files under it. */
const LOCAL_FILES = '/@fs';

/** Where the medium lies whose path was stored; empty when that cannot be told. */
export function resolveAssetPath(stored: unknown, folder?: string): string {
  if (typeof stored !== 'string' || stored === '') return '';
  const path = stored.replace(/(^|\/)\.media-cache\//, '$1media-cache/');
  if (LOADABLE.test(path)) return path;
  if (path.startsWith('/')) return LOCAL_FILES + path;
  return folder ? `${LOCAL_FILES}${folder.replace(/\/$/, '')}/${path}` : '';
}

/** Makes all media of a deck loadable, in place. */
export function absolutizeResolvedPaths(tree: unknown, folder?: string): void {
  let [walked, rewritten] = [0, 0];
  const waiting = [tree];
  while (waiting.length > 0) {
    const node = waiting.pop();
    if (typeof node !== 'object' || node === null) continue;
    if ('resolved' in node && typeof node.resolved === 'string' && node.resolved !== '') {
      walked += 1;
      const path = resolveAssetPath(node.resolved, folder);
      if (path !== '' && path !== node.resolved) {
        node.resolved = path;
        rewritten += 1;
      }
    }
    waiting.push(...Object.values(node));
  }
  if (rewritten === 0) return;
  console.info(
    `[absolutizeResolvedPaths] rewrote ${rewritten}/${walked} resolved fields (baseDir=${folder})`,
  );
}
