import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import type { SpanRecord } from '@dovrane/engines/document/records.ts';
import type { CommentRecord } from '#lib/bridge/wire/comments.ts';
import type { CommentsStore } from '#lib/collab/commentsStore.ts';
import { lackingIn } from '#lib/collab/importedThread.ts';
import type { DocumentAnchors } from './documentAnchors.ts';
import { fileCommentsForImport, placesInFile } from './fileComments.ts';
import { writeStoredComments } from './writeStoredComments.ts';

/**
 * The comments of an open document: those that its file brings are taken over once, and a save writes all of them into the
 * file. Until the first has happened, the second leaves the file's own as they are.
 */
export class DocumentComments {
  readonly #caret: CaretController;
  readonly #store: CommentsStore;
  readonly #anchors: DocumentAnchors;
  #isTakenOver = false;
  readonly #stop: () => void;

  constructor(caret: CaretController, store: CommentsStore, anchors: DocumentAnchors) {
    this.#caret = caret;
    this.#store = store;
    this.#anchors = anchors;
    const places = placesInFile(caret.crdt);
    const { comments, ids } = fileCommentsForImport(caret.crdt);
    let hasBegun = false;
    const take = async () => {
      const { loaded, stale, canComment, comments: stored } = store.state;
      if (!loaded) return;
      for (const { id, anchor } of stored) {
        const span = places.get(id);
        if (span && anchor) anchors.remember(anchor, span);
        places.delete(id);
      }
      if (hasBegun || stale) return;
      hasBegun = true;
      const news = lackingIn(stored, comments);
      if (news.length === 0) this.#isTakenOver = true;
      else if (canComment) this.#isTakenOver = await store.importFromFile(news);
      if (ids.length > 0 && !this.#isTakenOver) {
        console.warn('[document] the comments of the file stay in it');
      }
    };
    this.#stop = store.subscribe(() => void take());
  }

  /** What a save writes into the file, each with its place; null while the file's own have to stay. */
  get forFile(): { comment: CommentRecord; span: SpanRecord | null }[] | null {
    const { loaded, stale, comments } = this.#store.state;
    if (!this.#isTakenOver || !loaded || stale) return null;
    return comments.map((comment) => {
      const span = comment.anchor && this.#anchors.spanOf(comment.anchor);
      return { comment, span };
    });
  }

  /** Before a save on this page. */
  putIntoFile(): void {
    const all = this.forFile?.map(({ comment }) => comment);
    if (all) writeStoredComments(this.#caret.crdt, all, (anchor) => this.#anchors.spanOf(anchor));
  }

  close(): void {
    this.#stop();
  }
}
