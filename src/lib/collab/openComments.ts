import { commentsOutbox } from './commentsOutbox.ts';
import { commentsRequest } from './commentsRequest.ts';
import { createCommentsStore, type CommentsState, type CommentsStore } from './commentsStore.ts';

/** The comments on an artefact, for the account that writes here. What cannot be sent yet stays in the browser. */
export function openComments(
  artifactId: string,
  writer: string,
  initial?: Pick<CommentsState, 'comments' | 'canComment'>,
): CommentsStore {
  return createCommentsStore({
    target: { kind: 'artifact', id: artifactId },
    fetch: commentsRequest,
    outbox: commentsOutbox(pageStorage()),
    writer,
    ...(initial && { initial }),
  });
}

function pageStorage(): Storage | null {
  try {
    return localStorage;
  } catch {
    // Browsers refuse it to some pages.
    return null;
  }
}
