import { libraryAssetUrl } from '#lib/bridge/wire/artifactAddresses.ts';
import { isWebOrMobile } from '#lib/core/platform.ts';
import { documentPreviewKind } from './documentKinds.ts';
import { primaryFileOf, type ArtifactRecord } from './records.ts';

/** How a document begins, and mostly ends: its text, which is then shown without another request. */
export interface PrimaryText {
  artifactId: string;
  version: number;
  text: string;
}

/** In bytes. */
export const TEXT_PREVIEW_MAX = 128 * 1024;

/** Null for what is no text, is too long, or cannot be read: whoever shows it then reads it. */
export async function readPrimaryText(
  record: ArtifactRecord,
  fetch: typeof globalThis.fetch,
): Promise<PrimaryText | null> {
  const { artifactId, headVersion: version, kind, mainFile } = record;
  const path = primaryFileOf(record);
  if (!isWebOrMobile || kind !== 'document' || !path) return null;
  if (documentPreviewKind(path) !== 'text') return null;
  if (mainFile?.relPath === path && mainFile.sizeBytes > TEXT_PREVIEW_MAX) return null;
  try {
    const answer = await fetch(libraryAssetUrl(artifactId, path, version), {
      headers: { range: `bytes=0-${TEXT_PREVIEW_MAX}` },
    });
    const total = Number(/\/(\d+)$/.exec(answer.headers.get('content-range') ?? '')?.[1]);
    if (!answer.ok || (answer.status === 206 && !(total <= TEXT_PREVIEW_MAX))) return null;
    const bytes = await answer.arrayBuffer();
    if (bytes.byteLength > TEXT_PREVIEW_MAX) return null;
    return { artifactId, version, text: new TextDecoder().decode(bytes) };
  } catch {
    return null;
  }
}
