import type { Writable } from 'svelte/store';
import type { ReviewModel } from '#lib/artifacts/stage.ts';
import type { AnchorResolver } from '#lib/collab/anchorResolver.ts';
import type { CommentsStore } from '#lib/collab/commentsStore.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import type { EditorTranslator } from '../texts/editorTexts.ts';
import { commentsForFile, takeOverComments } from './deckComments.ts';
import { createDeckReviewModel } from './deckReviewModel.ts';
import { slideAnchors } from './slideAnchors.ts';
import type { DeckComment } from './slideReview.ts';

/** The comments kept with the artefact of a deck, and the thread that the page shows. */
export interface KeptComments {
  store: CommentsStore;
  focus: Writable<string | null>;
}

interface Options {
  t: EditorTranslator;
  comments: KeptComments | undefined;
  /** The deck has to be saved. */
  changed(): void;
}

/** What is said about an open deck and proposed in it, for whatever stands beside the slides. */
export class DeckReview {
  readonly anchors: AnchorResolver;
  readonly model: ReviewModel;
  readonly comments: KeptComments | undefined;
  /** The deck, or where one is in it, has changed. */
  readonly notify: () => void;
  readonly close: () => void;
  readonly #editor: PresentationEditor;

  constructor(editor: PresentationEditor, { t, comments, changed }: Options) {
    this.#editor = editor;
    this.comments = comments;
    this.anchors = slideAnchors(editor, t);
    const { model, notify } = createDeckReviewModel(
      () => editor,
      t,
      () => {},
    );
    this.model = model;
    this.notify = notify;
    this.close = comments ? takeOverComments(editor, comments.store, changed) : () => {};
  }

  /** What a file is to say about the slides; undefined leaves it to the deck. */
  get forFile(): DeckComment[] | undefined {
    return this.comments && commentsForFile(this.#editor, this.comments.store);
  }
}
