import { parseBoardScene, SceneIssuesError } from '@dovrane/engines/graphics/scene/readScene.ts';
import { CANVAS_JSON } from '@dovrane/engines/graphics/scene/scene.ts';
import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import type { CanvasWriteResult } from '#lib/editors/graphics/channels.ts';
import {
  changeArtifact,
  findArtifactFile,
  tellArtifact,
  tellLists,
  writeArtifactFiles,
  type Artifact,
  type ArtifactFile,
  type FileChange,
} from '../../artifacts/artifacts.ts';
import { writeAside } from '../../artifacts/assets.ts';
import { keepVersion, type ArtifactAuthor } from '../../artifacts/versions.ts';
import { keepContent } from '../../common/contents.ts';
import { refuseStale } from '../../common/etag.ts';
import { refuse, type Refusal } from '../../common/refusal.ts';
import type { Service } from '../../common/service.ts';
import { layerChanges } from './layers.ts';

interface DrawingToStore {
  canvasJson: string;
  /** The drawing that it was made on. */
  ifMatch: string | undefined;
  isAside?: boolean;
  author: ArtifactAuthor;
}

/** Makes a drawing the newest one of a graphic, with the pictures that it names. Each that a person saves stays listed. */
export function storeDrawing(
  service: Service,
  artifact: Artifact,
  { canvasJson, ifMatch, isAside = false, author }: DrawingToStore,
): CanvasWriteResult | Refusal {
  const { id, headVersion: fromVersion } = artifact;
  const read = readShapes(canvasJson);
  if (!read.ok) return read;
  const changes = drawingChanges(service, artifact, canvasJson, read.shapes);
  const [{ sha256 }] = changes;
  const stored = findArtifactFile(service, id, CANVAS_JSON)?.sha256;
  // Whoever lost the answer to a save sends the same again.
  if (stored === sha256) {
    return { etag: sha256, version: fromVersion, fromVersion, changed: false };
  }
  if (!isAside) {
    const refusal = refuseUnseen(ifMatch, stored);
    // What the person could not save over stays beside theirs until they have decided.
    if (refusal?.status === 412) keepVersion(service, id);
    if (refusal) return refusal;
  }
  const written = service.database.transaction(() => {
    if (isAside) return writeAside(service, id, changes, author);
    const { metadata } = artifact;
    // From its first drawing on, a photograph is a graphic, and its own file stands beside that.
    if (metadata['primaryFile'] !== CANVAS_JSON) {
      const drawn = { ...metadata, primaryFile: CANVAS_JSON };
      changeArtifact(service, { ...artifact, kind: 'dvg', metadata: drawn });
    }
    const result = writeArtifactFiles(service, id, changes, author);
    if (author.kind === 'person') keepVersion(service, id);
    return result;
  });
  return { etag: (isAside && stored) || sha256, fromVersion, ...written };
}

/** A photograph goes on as a graphic, which shows it until somebody has drawn there. */
export function becomeGraphic(service: Service, artifact: Artifact): void {
  const graphic = { ...artifact, kind: 'dvg' };
  service.database.transaction(() => {
    changeArtifact(service, graphic);
    tellArtifact(service, graphic);
    tellLists(service, graphic);
  });
}

/** The file of a drawing, and what changes with it among the pictures beside it. */
export function drawingChanges(
  service: Service,
  artifact: Artifact,
  canvasJson: string,
  shapes: readonly DvgShape[],
): [ArtifactFile, ...FileChange[]] {
  const bytes = Buffer.from(canvasJson);
  const file = { path: CANVAS_JSON, sha256: keepContent(service, bytes), size: bytes.length };
  return [file, ...layerChanges(service, artifact, shapes)];
}

function refuseUnseen(ifMatch: string | undefined, stored: string | undefined) {
  if (stored === undefined || ifMatch !== undefined) return refuseStale({ ifMatch }, stored);
  return refuse(428, 'Say which drawing it was made on.', { reason: 'etag_missing' });
}

function readShapes(canvasJson: string): { ok: true; shapes: readonly DvgShape[] } | Refusal {
  try {
    return { ok: true, shapes: parseBoardScene(canvasJson).doc.shapes };
  } catch (failure) {
    if (!(failure instanceof SyntaxError || failure instanceof SceneIssuesError)) throw failure;
    const issues = failure instanceof SceneIssuesError ? failure.issues : [];
    const subjects = issues.map(({ path }) => path);
    return refuse(422, failure.message, { reason: 'not_a_scene', subjects });
  }
}
