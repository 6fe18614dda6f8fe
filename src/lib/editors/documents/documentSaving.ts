import type { StageHost } from '#lib/artifacts/stage.ts';
import { FileSaving, type Together } from '../saving/fileSaving.svelte.ts';
import { createDocumentAutosave } from './documentAutosave.ts';
import type { DocumentSession } from './documentSession.svelte.ts';
import { isNoNews, joinTexts, keepAside } from './saving/besideOthers.ts';

interface Options
  extends
    Pick<ConstructorParameters<typeof FileSaving>[0], 'canWrite' | 'getBytes' | 'getLastBytes'>,
    Pick<Together, 'isBusy'> {
  session: DocumentSession;
  transport: Pick<StageHost['transport'], 'mediaUrl' | 'readAsset' | 'writeAsset'>;
}

/** Keeps what somebody writes in a document. */
export function documentSaving({ session, transport, isBusy, ...editor }: Options): FileSaving {
  const { file, etag, bytes } = session;
  return new FileSaving({
    ...editor,
    file,
    transport,
    writer: (told) => createDocumentAutosave({ ...told, transport, file, etag }),
    open: (bytes) => (session.bytes = bytes),
    together: {
      first: bytes && etag ? { bytes, etag } : null,
      join: joinTexts,
      isNoNews,
      keepAside: (bytes, etag) => keepAside(transport, file, { bytes, etag }),
      isBusy,
    },
  });
}
