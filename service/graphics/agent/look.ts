import type { ActingCall } from '../../area/tool.ts';
import type { Artifact, ArtifactFile } from '../../artifacts/artifacts.ts';
import { keepContent } from '../../common/contents.ts';
import { addLayer } from '../canvas/layers.ts';
import { paintBoard } from '../picture/paintBoard.ts';

/** Models see no more than this, in pixels. */
const LOOK_WIDTH = 1_024;

/** What a model is shown of a board. Examples see nothing. */
export async function look(
  { service, stopped }: ActingCall,
  { id, title }: Artifact,
  files: readonly ArtifactFile[],
  board: number,
) {
  const wanted = { width: LOOK_WIDTH, board };
  const painted =
    service.model && (await paintBoard(stopped, { folder: service.folder }, files, wanted));
  const bytes = painted?.ok ? painted.answer : undefined;
  if (!bytes) return { shown: {}, keep() {} };
  const sha256 = keepContent(service, bytes);
  const name = `${title}, board ${board + 1}`;
  return {
    shown: { shows: { name, mimeType: 'image/webp', sha256 } },
    /** For as long as a layer waits, so that the conversation can go on. */
    keep: () => addLayer(service, id, { path: `seen/${sha256}.webp`, sha256, size: bytes.length }),
  };
}
