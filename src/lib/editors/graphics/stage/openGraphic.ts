import { CANVAS_JSON } from '@dovrane/engines/graphics/scene/scene.ts';
import type { ManifestFile } from '#lib/artifacts/records.ts';
import type { StageHost } from '#lib/artifacts/stage.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { SceneSession } from '../editor/sceneSession.svelte.ts';
import { primaryImageOf } from './pictureFiles.ts';
import { createStageBridge, sceneLocatorOf } from './stageBridge.ts';

export type GraphicHost = Pick<StageHost, 'artifactId' | 'transport' | 'canWrite' | 'version'>;

export const openGraphic = (
  host: GraphicHost,
  files: readonly Pick<ManifestFile, 'relPath' | 'mimeType'>[],
): Promise<SceneSession> => openDrawing(host, primaryImageOf(files));

/** While nobody has drawn there, the picture is the drawing. */
export async function openDrawing(host: GraphicHost, picture?: string): Promise<SceneSession> {
  const session = new SceneSession({
    artifactId: host.artifactId,
    path: `${sceneLocatorOf(host.artifactId)}/${CANVAS_JSON}`,
    primaryFile: picture,
    bridge: createStageBridge(host),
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
