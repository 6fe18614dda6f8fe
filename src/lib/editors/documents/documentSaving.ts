import type { StageHost } from '#lib/artifacts/stage.ts';
import { FileSaving, type Together } from '../saving/fileSaving.svelte.ts';
import { createDocumentAutosave } from './documentAutosave.ts';
import type { DocumentSession } from './documentSession.svelte.ts';
import { isNoNews, joinTexts, keepAside } from './saving/besideOthers.ts';
import { KeptDocument } from './saving/keptDocument.ts';

interface Options
  extends
    Pick<ConstructorParameters<typeof FileSaving>[0], 'canWrite' | 'getBytes' | 'getLastBytes'>,
    Pick<Together, 'isBusy'> {
  session: DocumentSession;
  artifactId: string;
  transport: Pick<StageHost['transport'], 'mediaUrl' | 'readAsset' | 'writeAsset'>;
}

/** Keeps what somebody writes in a document: in its file, and until it is there, on the device. */
export function documentSaving(options: Options): { saving: FileSaving; kept: KeptDocument } {
  const { session, artifactId, transport, isBusy, ...editor } = options;
  const { file, etag, bytes } = session;
  const kept = new KeptDocument({ thing: artifactId, file }, () => saving);
  const told: Pick<typeof transport, 'writeAsset'> = {
    writeAsset(...write) {
      // Also without an answer it may be stored.
      kept.changed();
      return transport.writeAsset(...write);
    },
  };
  const saving = new FileSaving({
    ...editor,
    async getBytes() {
      const { version } = kept;
      return kept.made(await editor.getBytes(), version);
    },
    getLastBytes: () => kept.made(editor.getLastBytes(), kept.version),
    file,
    transport,
    writer: ({ onStatus, ...writing }) =>
      createDocumentAutosave({
        ...writing,
        transport: told,
        file,
        etag,
        onStatus(status) {
          onStatus(status);
          kept.changed();
        },
      }),
    open: (bytes) => (session.bytes = bytes),
    together: {
      first: bytes && etag ? { bytes, etag } : null,
      join: joinTexts,
      isNoNews,
      keepAside: (bytes, etag) => keepAside(transport, file, { bytes, etag }),
      isBusy,
    },
  });
  return { saving, kept };
}
