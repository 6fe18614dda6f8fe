/*
 * Turns the tracked revisions and proposed deletions of a deck into one list of rows, and turns a
 * decision on a row back into a call on the editor. The prefix in a row's id tells `resolve` and
 * `goto` which of the two kinds is meant. The model keeps no rows: it asks `editorNow` at each
 * use, and subscribers are told when to read them again.
 */
import type { PendingRevision, ReviewModel } from '#lib/artifacts/stage.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import type { EditorTranslator } from '../texts/editorTexts.ts';

/** Tells proposed deletions from revisions of text in one list. */
export const DELETION_ROW_PREFIX = 'deletion:';

type ReviewedEditor = Pick<
  PresentationEditor,
  | 'isTracking'
  | 'setTracking'
  | 'revisions'
  | 'deletions'
  | 'resolveRevision'
  | 'resolveDeletion'
  | 'resolveAllRevisions'
  | 'gotoRevision'
  | 'goto'
>;

/** The proposed changes of a deck, as the list beside it shows them. `notify` says that the deck has changed. */
export function createDeckReviewModel(
  editorNow: () => ReviewedEditor | undefined,
  t: EditorTranslator,
  onChange: () => void,
): { notify: () => void; model: ReviewModel } {
  const listeners = new Set<() => void>();
  const notify = () => listeners.forEach((tell) => tell());
  // For what is done through the model itself: the owner hears of it before the list does. Changes
  // made elsewhere come in through `notify`, which leaves `onChange` out.
  const changed = () => {
    onChange();
    notify();
  };

  const locatorOf = (slide: number) => ({
    label: t('pnlSlideN', { n: slide + 1 }),
    title: t('pnlGoToSlide', { n: slide + 1 }),
    navigable: true,
  });
  const authorOf = (by: { author: string; authorId: string; authorKind: string }) => ({
    name: by.author,
    ...(by.authorId && { id: by.authorId }),
    ...(by.authorKind === 'agent' && { kind: 'agent' as const }),
  });

  // Rows are paired with their slide just for sorting. The sort is stable, so within a slide
  // deletions stand before revisions.
  function rows(): PendingRevision[] {
    const editor = editorNow();
    if (!editor) return [];
    // No shape id means that the whole slide is to go. Without text the row names the slide,
    // `Slide 2` for index 1.
    const deletions = editor.deletions().map(({ id, slide, shapeId, text, ...by }) => ({
      slide,
      row: {
        id: DELETION_ROW_PREFIX + id,
        tone: 'delete' as const,
        kindLabel: t(shapeId ? 'pnlProposedBoxDeletion' : 'pnlProposedSlideDeletion'),
        author: authorOf(by),
        text: text || t('pnlSlideN', { n: slide + 1 }),
        locator: locatorOf(slide),
      },
    }));
    const revisions = editor.revisions().map(({ id, slide, kind, text, ...by }) => ({
      slide,
      row: {
        id,
        tone: kind,
        kindLabel: t(kind === 'insert' ? 'pnlRevisionInsert' : 'pnlRevisionDelete'),
        author: authorOf(by),
        ...(text && { text }),
        locator: locatorOf(slide),
      },
    }));
    // Within a slide they stay as they are here.
    return [...deletions, ...revisions]
      .toSorted((one, other) => one.slide - other.slide)
      .map(({ row }) => row);
  }

  // `deletion:7` gives `7`; undefined means that the row is a revision.
  const deletionIn = (row: string) =>
    row.startsWith(DELETION_ROW_PREFIX) ? row.slice(DELETION_ROW_PREFIX.length) : undefined;

  const model: ReviewModel = {
    get tracking() {
      return editorNow()?.isTracking() ?? false;
    },
    setTracking(on) {
      editorNow()?.setTracking(on);
      changed();
    },
    revisions: rows,
    resolve(id, accept) {
      const deletion = deletionIn(id);
      if (deletion === undefined) editorNow()?.resolveRevision(id, accept);
      else editorNow()?.resolveDeletion(deletion, accept);
      changed();
    },
    resolveAll(accept) {
      const editor = editorNow();
      if (!editor) return;
      editor.resolveAllRevisions(accept);
      // Deletions are asked for only once the revisions are settled. Listeners hear of the whole
      // once, at the end.
      for (const { id } of editor.deletions()) editor.resolveDeletion(id, accept);
      changed();
    },
    goto(id) {
      const editor = editorNow();
      const deletion = deletionIn(id);
      if (deletion === undefined) return void editor?.gotoRevision(id);
      // The deletion may have been settled since the row was shown; then the view stays where it
      // is.
      const found = editor?.deletions().find((one) => one.id === deletion);
      if (found) editor?.goto(found.slide);
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
  return { notify, model };
}
