import type { StageHost } from '#lib/artifacts/stage.ts';
import { sha256Hex } from '#lib/bridge/api/hex.ts';
import { assetWriteOutcome } from '#lib/bridge/saving/assetWrite.ts';
import {
  createPendingWriter,
  type PendingWriter,
  type PendingWriterOptions,
} from '#lib/bridge/saving/pendingWriter.ts';

interface Options extends Pick<PendingWriterOptions, 'onStatus' | 'onConflict'> {
  getBytes(): Promise<Uint8Array | null | undefined>;
  transport: Pick<StageHost['transport'], 'writeAsset'>;
  file: string;
  /** Read when the first write needs it. */
  readonly etag: string | null;
  isEnabled(): boolean;
}

/** Writes a document into its file as it changes. */
export function createDocumentAutosave(options: Options): PendingWriter {
  const { transport, file, onStatus, onConflict } = options;
  return createPendingWriter({
    getBytes: async () => (await options.getBytes()) ?? null,
    put: async (bytes, etag, orOver) =>
      assetWriteOutcome(await transport.writeAsset(file, bytes, etag, false, { orOver })),
    get initialEtag() {
      return options.etag;
    },
    hashBytes: (bytes) => sha256Hex(new Uint8Array(bytes)),
    isEnabled: options.isEnabled,
    ...(onStatus && { onStatus }),
    ...(onConflict && { onConflict }),
  });
}
