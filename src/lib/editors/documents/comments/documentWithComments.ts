import { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import { startWriting } from '@dovrane/engines/document/writing/startWriting.ts';
import type { CommentsStore } from '#lib/collab/commentsStore.ts';
import { lackingIn } from '#lib/collab/importedThread.ts';
import { fileComments, fileCommentsForImport, placesInFile } from './fileComments.ts';
import { findQuote } from './textAnchors.ts';
import { writeStoredComments } from './writeStoredComments.ts';

/**
 * A file that nobody has open, with all that was said about it. Null when nobody has said anything, or when what the file
 * itself says could not be taken over before. Load the library of shared documents first.
 */
export async function documentWithComments(
  bytes: Uint8Array,
  store: Pick<CommentsStore, 'state' | 'importFromFile'>,
): Promise<Uint8Array | null> {
  const document = CrdtEditor.fromDocx(bytes);
  try {
    document.startWriting(startWriting);
    const news = lackingIn(store.state.comments, fileCommentsForImport(document).comments);
    if (news.length > 0 && !(await store.importFromFile(news))) return null;
    const { comments } = store.state;
    if (comments.length === 0 && fileComments(document).length === 0) return null;
    const inFile = placesInFile(document);
    const places = new Map(comments.map(({ id, anchor }) => [anchor, inFile.get(id)]));
    writeStoredComments(
      document,
      comments,
      (anchor) =>
        places.get(anchor) ?? (anchor.type === 'text' ? findQuote(document, anchor) : null),
    );
    return document.toDocx('');
  } finally {
    document.free();
  }
}
