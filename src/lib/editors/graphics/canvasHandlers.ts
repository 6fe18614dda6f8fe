import { CANVAS_JSON } from '@dovrane/engines/graphics/scene/scene.ts';
import * as v from 'valibot';
import { quoteEtag } from '#lib/bridge/api/etag.ts';
import { fillAddress } from '#lib/bridge/channels/address.ts';
import { pageChannel, type PageTools } from '#lib/bridge/channels/pageChannel.ts';
import { toBridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { noteFile, seenFile } from '#lib/bridge/saving/seenFiles.ts';
import { bareArtifactId, type ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import {
  canvasRoutes,
  canvasWriteResultSchema,
  layerFileSchema,
  toDvgResultSchema,
} from './channels.ts';

/** Drawings and photographs are large, and some lines slow. */
const TIMEOUT_MS = 5 * 60_000;

interface CanvasToWrite {
  artifactId: ArtifactId;
  canvasJson: string;
  /** The digest of the drawing that it was made on; without it, that of the one last read or written here. */
  etag?: string | undefined;
  /** Only puts it among the versions: somebody else's drawing stays the newest. */
  isAside?: boolean | undefined;
  /** For the desktop, which keeps versions itself. */
  baseVersion?: number | undefined;
}

export interface WrittenCanvas {
  newVersion: number;
  fromVersion: number;
  branched: false;
  /** Of what is stored now, for the next write. */
  etag: string;
}

/** Rejects when somebody else has changed the drawing since. */
async function writeCanvas(
  { artifactId, canvasJson, etag, isAside }: CanvasToWrite,
  { client, signal }: PageTools,
): Promise<WrittenCanvas> {
  const address = fillAddress(canvasRoutes.write.address, {
    artifactId: bareArtifactId(artifactId),
  });
  const madeOn = etag ?? seenFile(client, artifactId, CANVAS_JSON);
  const { err, res } = await client.put(
    address,
    { canvasJson, ...(isAside && { isAside }) },
    {
      timeoutMs: TIMEOUT_MS,
      ...(madeOn !== undefined && { extraHeaders: { 'If-Match': quoteEtag(madeOn) } }),
      ...(signal && { signal }),
    },
  );
  if (err) throw toBridgeError(err);
  const written = v.parse(canvasWriteResultSchema, res);
  noteFile(client, artifactId, CANVAS_JSON, written.etag);
  const { version: newVersion, fromVersion } = written;
  return { newVersion, fromVersion, branched: false, etag: written.etag };
}

type StoredLayer = { ok: true; relPath: string } | { ok: false; error: string };

async function storeLayer(
  { artifactId, dataUrl }: { artifactId: ArtifactId; dataUrl: string },
  { client, signal }: PageTools,
): Promise<StoredLayer> {
  const address = fillAddress(canvasRoutes.addLayer.address, {
    artifactId: bareArtifactId(artifactId),
  });
  const options = { timeoutMs: TIMEOUT_MS, ...(signal && { signal }) };
  const { err, res } = await client.post(address, { dataUrl }, options);
  if (err) return { ok: false, error: toBridgeError(err).message };
  const stored = v.safeParse(layerFileSchema, res);
  return stored.success
    ? { ok: true, relPath: stored.output.relPath }
    : { ok: false, error: 'the api answered no layer path' };
}

/** Rejects when the artefact is no picture, or somebody else's. */
async function transformToDvg(
  { artifactId }: { artifactId: ArtifactId },
  { client, signal }: PageTools,
): Promise<{ artifactId: ArtifactId; kind: 'dvg' }> {
  const address = fillAddress(canvasRoutes.toDvg.address, {
    artifactId: bareArtifactId(artifactId),
  });
  const { err, res } = await client.put(address, { kind: 'dvg' }, { ...(signal && { signal }) });
  if (err) throw toBridgeError(err);
  return { artifactId, kind: v.parse(toDvgResultSchema, res).kind };
}

/** How drawings reach the service. */
export const canvasHandlers = {
  'artifact:writeCanvas': pageChannel(writeCanvas),
  /** The desktop puts a drawing into its own copy by it; here there is none. */
  'artifact:writeCanvasCurrent': pageChannel<object, { ok: true }>(async () => ({ ok: true })),
  'artifact:writeAssetFromDataUrl': pageChannel(storeLayer),
  'artifact:transformToDvg': pageChannel(transformToDvg),
};
