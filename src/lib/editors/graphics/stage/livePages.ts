import type { PagePicture } from '@dovrane/engines/graphics/boards/placePageBoard.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { bareArtifactId, prefixedArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { artifactHref } from '#lib/core/routes/library.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type { OfferedPage } from '../board/boards/pageSource.ts';

/** As many as a menu shows without being a library. */
const OFFERED = 12;

/** Pictures that a page brings along, the better ones first. */
const STILLS = ['/page-1440.png', '/page-390.png'];

export const livePageHref = (artifactId: string): string => artifactHref(artifactId);

/** The web pages in which somebody has written last. */
export async function listPages(): Promise<readonly OfferedPage[]> {
  try {
    const asked = { kind: 'html', sort: 'recent', dir: 'desc', limit: OFFERED } as const;
    const { rows } = await getBridge().invoke('artifact:list', asked);
    return rows.map(({ artifactId, title }) => ({ id: bareArtifactId(artifactId), title }));
  } catch {
    // Boards can be made without them.
    return [];
  }
}

/** How a web page looks now. */
export async function readyPage(
  id: string,
  offered: readonly OfferedPage[],
): Promise<PagePicture | { refused: string }> {
  const refused = { refused: t('artifactPanel.pageWithoutStill') };
  const artifactId = prefixedArtifactId(id);
  const { invoke } = getBridge();
  const files = await invoke('artifact:manifest', { artifactId }).then(
    (manifest) => manifest.files,
    () => undefined,
  );
  // It is gone, or the service is: its frame would be waited for in vain.
  if (!files) return refused;
  const still = STILLS.map((name) => files.find(({ relPath }) => relPath.endsWith(name))).find(
    (file) => file !== undefined,
  );
  const path = still
    ? await invoke('artifact:readAssetDataUrl', { artifactId, relPath: still.relPath }).then(
        (read) => (read.ok ? read.dataUrl : undefined),
        () => undefined,
      )
    : await (await import('#lib/artifacts/pagePicture.ts')).pagePicture(artifactId);
  const size = path === undefined ? undefined : await sizeOf(path);
  if (path === undefined || !size) return refused;
  const [first] = files
    .filter(({ relPath }) => /\.html?$/i.test(relPath))
    .toSorted((one, other) => (one.position ?? 0) - (other.position ?? 0));
  return {
    path,
    ...size,
    name: offered.find((page) => page.id === id)?.title ?? id,
    source: { artifactId: id, path: first?.relPath ?? 'index.html' },
  };
}

async function sizeOf(picture: string) {
  const image = new Image();
  image.src = picture;
  const isRead = await image.decode().then(
    () => true,
    () => false,
  );
  return isRead ? { width: image.naturalWidth, height: image.naturalHeight } : undefined;
}
