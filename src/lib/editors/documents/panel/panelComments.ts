import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import { followComments } from '#lib/collab/followComments.svelte.ts';
import { openComments } from '#lib/collab/openComments.ts';
import { DocumentAnchors } from '../comments/documentAnchors.ts';
import { DocumentComments } from '../comments/documentComments.ts';

/** What is said about a document that somebody edits beside a conversation, for its file. Begin once one can write. */
export function panelComments(artifactId: string, controller: CaretController) {
  const store = openComments(artifactId, '');
  const words = { whole: '', passage: (quote: string) => quote };
  const anchors = new DocumentAnchors({ controller, selection: () => controller.state, words });
  let comments: DocumentComments | undefined;
  // What the file says of their places holds for the text as it is now.
  const stop = store.subscribe(({ loaded }) => {
    if (loaded) comments ??= new DocumentComments(controller, store, anchors);
  });
  const stopFollowing = followComments(artifactId, store);
  return {
    putIntoFile: () => comments?.putIntoFile(),
    close() {
      stopFollowing();
      stop();
      comments?.close();
    },
  };
}
