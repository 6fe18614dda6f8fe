import type { StageHost } from '#lib/artifacts/stage.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { toBase64 } from '#lib/core/base64.ts';
import { graphicBridge, type GraphicBridge } from '../editor/graphicBridge.ts';
import { imageChannels } from '../images.ts';
import { imageTypeOf } from './pictureFiles.ts';

const PREFIX = 'artifact://';
export const sceneLocatorOf = (artifactId: string): string => `${PREFIX}${artifactId}`;

/**
 * Files are read in the version that the host shows; drawings and pictures are handed to the service. A photograph becomes a
 * graphic by the first drawing that is saved, and not when somebody only looks.
 */
export function createStageBridge(
  { artifactId, transport }: Pick<StageHost, 'artifactId' | 'transport'>,
  { isGraphic }: { isGraphic: boolean },
): GraphicBridge {
  const start = `${sceneLocatorOf(artifactId)}/`;
  const { invoke } = getBridge();
  return graphicBridge({
    async 'file:read'({ path }) {
      const bytes = await transport.readAsset(
        path.startsWith(start) ? path.slice(start.length) : path,
      );
      if (!bytes) return { ok: false };
      const content = new TextDecoder().decode(bytes);
      return { ok: true, content, etag: await sha256Hex(bytes) };
    },
    async 'artifact:readAssetDataUrl'({ relPath }) {
      const bytes = await transport.readAsset(relPath).catch(() => null);
      if (!bytes) return { ok: false };
      return {
        ok: true,
        dataUrl: `data:${imageTypeOf(bytes, relPath)};base64,${toBase64(bytes)}`,
      };
    },
    'artifact:writeAssetFromDataUrl': ({ dataUrl }) =>
      invoke('artifact:writeAssetFromDataUrl', { artifactId, dataUrl }),
    async 'artifact:writeCanvas'({ canvasJson, etag }) {
      if (!isGraphic) await invoke('artifact:transformToDvg', { artifactId });
      isGraphic = true;
      return invoke('artifact:writeCanvas', { artifactId, canvasJson, etag });
    },
    ...imageChannels,
  });
}
