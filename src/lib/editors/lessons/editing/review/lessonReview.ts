import type { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import type { Revision, RevisionPart } from '@dovrane/engines/lessons/together/revisions.ts';
import type { Node } from '@tiptap/pm/model';
import { NodeSelection, TextSelection } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import type { PendingRevision, ReviewModel } from '#lib/artifacts/stage.ts';
import { bringTexts, t } from '#lib/core/translate.svelte.ts';
import { placeOfBlock } from '../live/alignDoc.ts';
import type { LiveLesson } from '../live/liveLesson.ts';
import { withRevisions, type RevisionMark } from './revisionMarks.ts';
import './revisions.css';
import { reviewTexts } from './texts/reviewTexts.ts';

/** What waits for a decision in an open lesson, for the text and for the pane beside it. */
export class LessonReview implements ReviewModel {
  #isOn = false;
  #hasWords = false;
  #open: { view: EditorView; live: LiveLesson } | undefined;
  readonly #author: { name: string; id: string };
  readonly #listeners = new Set<() => void>();

  constructor(author: { name: string; id: string }) {
    this.#author = author;
    void this.#bringWords();
  }

  async #bringWords(): Promise<void> {
    await bringTexts(reviewTexts);
    this.#hasWords = true;
    this.#show();
  }

  /** Answers how to stop. */
  follow(view: EditorView, live: LiveLesson): () => void {
    this.#open = { view, live };
    const { crdt } = live;
    crdt.review.setAuthor(this.#author.name, this.#author.id);
    let isStopped = false;
    // Once the editor has what the room says.
    const stop = crdt.document.onChange(() => queueMicrotask(() => isStopped || this.#show()));
    this.setTracking(this.#isOn);
    return () => {
      isStopped = true;
      stop();
      this.#open = undefined;
    };
  }

  #show(): void {
    const { view, live } = this.#open ?? {};
    if (view && !view.isDestroyed && live) {
      const marks = live.crdt.review.revisions().flatMap(({ author, parts }) =>
        parts.flatMap((part) => {
          const range = rangeOf(view.state.doc, part);
          return range ? { ...range, author, kind: part.kind, whole: !part.range } : [];
        }),
      );
      view.dispatch(view.state.tr.setMeta(...withRevisions(marks)));
      const { parentElement: area } = view.dom;
      area?.classList.toggle('fe-recording', this.#isOn);
      if (this.#hasWords) {
        area?.style.setProperty('--fe-unrecorded', JSON.stringify(t('lessonReview.notRecorded')));
      }
    }
    for (const tell of this.#listeners) tell();
  }

  get tracking(): boolean {
    return this.#isOn;
  }

  setTracking(on: boolean): void {
    this.#isOn = on;
    if (this.#open) this.#open.live.isRecording = on;
    this.#show();
  }

  revisions(): PendingRevision[] {
    const crdt = this.#open?.live.crdt;
    return crdt && this.#hasWords ? crdt.review.revisions().map((one) => rowOf(one, crdt)) : [];
  }

  resolve(id: string, accept: boolean): void {
    this.#open?.live.crdt.review.resolveRevision(id, accept);
  }

  resolveAll(accept: boolean): void {
    this.#open?.live.crdt.review.resolveAllRevisions(accept);
  }

  goto(id: string): void {
    const { view, live } = this.#open ?? {};
    const [part] = live?.crdt.review.revisions().find((one) => one.id === id)?.parts ?? [];
    const range = view && part && rangeOf(view.state.doc, part);
    if (!range) return;
    const { doc, tr } = view.state;
    const selection = part.range
      ? TextSelection.create(doc, range.from, range.to)
      : doc.nodeAt(range.from)?.isAtom
        ? NodeSelection.create(doc, range.from)
        : TextSelection.near(doc.resolve(range.from + 1));
    view.dispatch(tr.setSelection(selection).scrollIntoView());
    view.focus();
  }

  subscribe(listener: () => void): () => void {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  }
}

type EditorRange = Pick<RevisionMark, 'from' | 'to'>;

function rangeOf(doc: Node, { section, block, range }: RevisionPart): EditorRange | undefined {
  const place = block === undefined ? placeOfSection(doc, section) : placeOfBlock(doc, block);
  const node = place === undefined ? null : doc.nodeAt(place);
  if (place === undefined || !node) return undefined;
  if (!range) return { from: place, to: place + node.nodeSize };
  const [from, to] = [range.from, range.to].map(
    (at) => place + 1 + Math.min(at, node.content.size),
  );
  return from === undefined || to === undefined ? undefined : { from, to };
}

function placeOfSection(doc: Node, at: number): number | undefined {
  if (at >= doc.childCount) return undefined;
  return doc.children.slice(0, at).reduce((place, { nodeSize }) => place + nodeSize, 0);
}

function rowOf({ id, author, authorId, kind, parts }: Revision, crdt: FlowCrdt): PendingRevision {
  const wordsOf = (wanted: RevisionPart['kind']) =>
    parts.flatMap((part) => (part.kind === wanted && part.text ? part.text : [])).join(' ');
  const [added, deleted] = [wordsOf('insert'), wordsOf('delete')];
  const [isNew, isGone] = [
    parts.some((part) => part.kind === 'insert'),
    parts.some((part) => part.kind === 'delete'),
  ];
  // Who begins a new line takes the rest of the old one along.
  const label =
    isNew && isGone
      ? added === deleted
        ? t('lessonReview.parted')
        : t('lessonReview.replaced')
      : t(isNew ? 'lessonReview.added' : 'lessonReview.deleted');
  const text = isNew && isGone && added !== deleted ? `${deleted} → ${added}` : added || deleted;
  const section = parts[0]?.section ?? 0;
  const title = crdt.flow.sections[section]?.['title'];
  return {
    id,
    tone: isNew ? 'insert' : 'delete',
    kindLabel: label,
    author: {
      name: author,
      ...(authorId && { id: authorId }),
      ...(kind === 'agent' && { kind }),
    },
    ...(text && { text }),
    locator: {
      label: `${section + 1}. ${typeof title === 'string' ? title : ''}`,
      title: t('lessonReview.goto'),
      navigable: true,
    },
  };
}
