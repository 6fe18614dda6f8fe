import { CANVAS_JSON } from '@dovrane/engines/graphics/scene/scene.ts';
import { MEDIA_MANIFEST } from '#lib/artifacts/mediaManifest.ts';
import type { ManifestFile } from '#lib/artifacts/records.ts';
import type { StageHost } from '#lib/artifacts/stage.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { SceneSession } from '../editor/sceneSession.svelte.ts';
import { primaryImageOf } from './pictureFiles.ts';
import { createStageBridge, sceneLocatorOf } from './stageBridge.ts';

export type GraphicHost = Pick<StageHost, 'artifactId' | 'transport' | 'canWrite' | 'version'>;

/** While nobody has drawn there, the picture among the files is the drawing. */
export async function openGraphic(
  host: GraphicHost,
  files: readonly Pick<ManifestFile, 'relPath' | 'mimeType'>[],
): Promise<SceneSession> {
  const folder = sceneLocatorOf(host.artifactId);
  const has = (path: string) => files.some(({ relPath }) => relPath === path);
  const picture = primaryImageOf(files);
  const session = new SceneSession({
    artifactId: host.artifactId,
    path: `${folder}/${CANVAS_JSON}`,
    photograph:
      picture === undefined
        ? undefined
        : {
            file: picture,
            credits: has(MEDIA_MANIFEST) ? `${folder}/${MEDIA_MANIFEST}` : undefined,
          },
    bridge: createStageBridge(host, { isGraphic: has(CANVAS_JSON) }),
    engine: () => getBridge().invoke('image:engine', {}),
    canWrite: () => host.canWrite && typeof host.version !== 'number',
    async keepAside(canvasJson) {
      const { artifactId } = host;
      // Its pictures go along.
      await getBridge().invoke('artifact:writeCanvas', { artifactId, canvasJson, isAside: true });
    },
  });
  await session.loadScene();
  return session;
}
