import { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import type { SpanRecord } from '@dovrane/engines/document/records.ts';
import { readDvo } from '@dovrane/engines/document/writing/dvo.ts';
import { startWriting } from '@dovrane/engines/document/writing/startWriting.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import type { CommentRecord } from '#lib/bridge/wire/comments.ts';
import { writeStoredComments } from '../comments/writeStoredComments.ts';

export interface DocumentToSave {
  /** The file and what was changed in it, as `toDvo` writes them. */
  dvo: Uint8Array;
  /** Stands in place of what cannot be read. */
  unreadable: string;
  /** What was said, each with its place; null leaves the comments of the file as they are. */
  comments: readonly { comment: CommentRecord; span: SpanRecord | null }[] | null;
}

/** The office file of a document with its changes, made where nobody waits for it. */
export async function savedDocument(save: DocumentToSave): Promise<Uint8Array> {
  await loadTogether();
  const document = CrdtEditor.fromDvo(save.dvo, readDvo, startWriting);
  try {
    if (save.comments) {
      const spans = new Map(save.comments.map(({ comment, span }) => [comment.anchor, span]));
      const all = save.comments.map(({ comment }) => comment);
      writeStoredComments(document, all, (anchor) => spans.get(anchor) ?? null);
    }
    return document.toDocx(save.unreadable);
  } finally {
    document.free();
  }
}
