import { CANVAS_JSON } from '@dovrane/engines/graphics/scene/scene.ts';
import type { ManifestFile } from '#lib/artifacts/records.ts';
import type { StageHost } from '#lib/artifacts/stage.ts';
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
    canWrite: () => host.canWrite && typeof host.version !== 'number',
    keepAside: async (text, etag) => {
      const bytes = new TextEncoder().encode(text);
      const options = { isAside: true };
      const { status } = await host.transport.writeAsset(CANVAS_JSON, bytes, etag, false, options);
      if (status !== 200) throw new Error('The drawing could not be kept.');
    },
  });
  await session.loadScene();
  return session;
}
