import type { StageHost } from '#lib/artifacts/stage.ts';
import { workbookCommentThreads } from '../engine/cellNotes.ts';
import { readWorkbookComments } from '../engine/workbookEngine.ts';
import type { SheetSession } from './sheetSession.svelte.ts';

const done = new WeakSet<SheetSession>();

/** Takes over what the opened file says about its cells; the service knows again what it has taken before. */
export function importComments({ comments }: StageHost, session: SheetSession): void {
  const { bytes, book } = session.opened ?? {};
  if (done.has(session) || !bytes || !book) return;
  done.add(session);
  const stop = comments.subscribe(take);
  take();

  function take() {
    const { loaded, canComment } = comments.state;
    if (!loaded) return;
    queueMicrotask(() => stop());
    if (!canComment || !bytes || !book) return;
    void readWorkbookComments(bytes)
      .then((found) => {
        const threads = workbookCommentThreads(found, book);
        return threads.length > 0 ? comments.importFromFile(threads) : true;
      })
      .catch((error: unknown) => console.warn('[sheets] comments stay in the file:', error));
  }
}
