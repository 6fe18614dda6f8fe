import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import type { ListedRevision } from '@dovrane/engines/document/records.ts';
import type { ReviewModel } from '#lib/artifacts/stage.ts';
import type { StageTexts } from '../stageTexts.ts';

/** The list follows when somebody pauses: in a long document it takes a while. */
const PAUSE_MS = 300;

export interface DocumentReview extends ReviewModel {
  /** Goes to the next one from the caret on, or with -1 to the one before. */
  step(direction: 1 | -1): void;
  /** Decides the one in which the caret is, or the next one, and goes on. */
  resolveHere(accept: boolean): void;
}

const known = new WeakMap<CaretController, DocumentReview>();

/** The proposed changes of an open document; the same for all who ask. */
export function documentReview(caret: CaretController, text: StageTexts): DocumentReview {
  const review = known.get(caret) ?? createReview(caret, text);
  known.set(caret, review);
  return review;
}

function createReview(caret: CaretController, text: StageTexts): DocumentReview {
  const listeners = new Set<() => void>();
  let listed: readonly ListedRevision[] = [];
  let seen = -1;
  let wasTracking = false;
  let later: ReturnType<typeof setTimeout> | undefined;

  function read() {
    clearTimeout(later);
    seen = caret.revision;
    listed = JSON.parse(caret.crdt.revisionListJson());
    tell();
  }
  function tell() {
    for (const listener of listeners) listener();
  }
  function follow() {
    const isTracking = caret.engine.editorTrackOn();
    if (isTracking !== wasTracking) {
      wasTracking = isTracking;
      tell();
    }
    if (caret.revision === seen) return;
    clearTimeout(later);
    later = setTimeout(read, PAUSE_MS);
  }
  let stop = () => {};

  function show({ block, lo, hi, row, col }: ListedRevision) {
    const cell = row === undefined || col === undefined ? null : { row, col };
    caret.select(block, lo, hi, cell);
  }

  /** Where the caret is among them: in one, or before it. */
  function here(): number {
    const { block, lo, hi, cell } = caret.state;
    const at = [block, cell?.row ?? -1, cell?.col ?? -1, Math.min(lo, hi)];
    return listed.findIndex((one) => {
      const end = [one.block, one.row ?? -1, one.col ?? -1, one.hi];
      const differs = end.findIndex((value, index) => value !== at[index]);
      return differs < 0 || (end[differs] ?? 0) > (at[differs] ?? 0);
    });
  }

  function resolve(id: string | undefined, accept: boolean) {
    caret.resolveRevisions(accept, id);
    read();
  }

  return {
    get tracking() {
      return caret.engine.editorTrackOn();
    },
    setTracking: (on) => caret.run((commands) => commands.editorSetTrack(on), false),
    revisions: () =>
      listed.map(({ id, kind, author, text: words, block }) => ({
        id,
        tone: kind === 'ins' ? 'insert' : 'delete',
        kindLabel: text(kind === 'ins' ? 'revision.inserted' : 'revision.deleted'),
        author: { name: author },
        text: words || '¶',
        locator: {
          label: text('revision.page', { page: (caret.view.blockOrigin(block)?.page ?? 0) + 1 }),
          navigable: true,
        },
      })),
    resolve,
    resolveAll: (accept) => resolve(undefined, accept),
    goto(id) {
      const revision = listed.find((one) => one.id === id);
      if (revision) show(revision);
    },
    step(direction) {
      if (caret.revision !== seen) read();
      const at = here();
      const revision = listed[at];
      if (!revision) {
        const end = listed[direction === 1 ? 0 : listed.length - 1];
        return end && show(end);
      }
      const { block, lo, hi } = caret.state;
      const isIn = revision.block === block && Math.min(lo, hi) >= revision.lo;
      const to = direction === 1 ? at + (isIn ? 1 : 0) : at - 1;
      const next = listed[(to + listed.length) % listed.length];
      if (next) show(next);
    },
    resolveHere(accept) {
      if (caret.revision !== seen) read();
      const revision = listed[here()] ?? listed[0];
      if (!revision) return;
      resolve(revision.id, accept);
      const next = listed[here()] ?? listed[0];
      if (next) show(next);
    },
    subscribe(listener) {
      if (listeners.size === 0) {
        stop = caret.subscribe(follow);
        if (caret.revision !== seen) follow();
      }
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
        if (listeners.size > 0) return;
        clearTimeout(later);
        stop();
      };
    },
  };
}
