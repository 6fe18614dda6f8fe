import type { StageHost } from '#lib/artifacts/stage.ts';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { documentFileOf } from './documentFileOf.ts';
import { DocumentSession } from './documentSession.svelte.ts';

interface Host {
  canWrite: boolean;
  transport: Pick<StageHost['transport'], 'readAsset'>;
}

/** Texts are read by the viewer that shows them. */
export async function openDocumentSession(
  host: Host,
  files: readonly { relPath: string }[],
): Promise<DocumentSession> {
  const file = documentFileOf(files) ?? '';
  if (!/\.docx$/i.test(file)) return new DocumentSession({ file, bytes: null, etag: null });
  const [bytes, ribbon] = await Promise.all([
    host.transport.readAsset(file),
    host.canWrite ? import('./ribbon/index.ts').then(({ openRibbon }) => openRibbon()) : undefined,
  ]);
  return new DocumentSession({ file, bytes, etag: bytes && (await sha256Hex(bytes)), ribbon });
}
