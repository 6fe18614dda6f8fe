import type { StageHost } from '#lib/artifacts/stage.ts';
import { FileSaving } from '../saving/fileSaving.svelte.ts';
import { createDocumentAutosave } from './documentAutosave.ts';
import type { DocumentSession } from './documentSession.svelte.ts';

interface Options extends Pick<
  ConstructorParameters<typeof FileSaving>[0],
  'canWrite' | 'getBytes' | 'getLastBytes'
> {
  session: DocumentSession;
  transport: Pick<StageHost['transport'], 'mediaUrl' | 'readAsset' | 'writeAsset'>;
}

/** Keeps what somebody writes in a document. */
export function documentSaving({ session, transport, ...editor }: Options): FileSaving {
  const { file, etag } = session;
  return new FileSaving({
    ...editor,
    file,
    transport,
    writer: (told) => createDocumentAutosave({ ...told, transport, file, etag }),
    open: (bytes) => (session.bytes = bytes),
  });
}
