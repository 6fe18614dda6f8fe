import type { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { idOfBlock } from '@dovrane/engines/lessons/together/flow.ts';
import {
  applyProposal,
  placeOfProposal,
  wishFor,
  type Passage,
  type Proposal,
} from '@dovrane/engines/lessons/together/proposals.ts';
import { toast } from '@dovrane/ui';
import type { Node } from '@tiptap/pm/model';
import { NodeSelection, TextSelection } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import type { PendingRevision, ReviewModel } from '#lib/artifacts/stage.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type { LiveLesson } from '../live/liveLesson.ts';
import { rowOf, rowOfProposal } from './changeRows.ts';
import { rangeOfPassage, rangeOfPart } from './changePlaces.ts';
import { withRevisions, type RevisionMark } from './revisionMarks.ts';
import './revisions.css';
import { openSuggestionSession, type SuggestionSession } from './suggestions.ts';

interface Options {
  /** Others may suggest something for it. */
  artifactId: string | undefined;
  author: { name: string; id: string };
}

/**
 * What waits for a decision in an open lesson, for the text and for the pane beside it: what was recorded there, and what others
 * suggest who may not write.
 */
export class LessonReview implements ReviewModel {
  #isOn = false;
  #isClosed = false;
  #hasMarks = false;
  #open: { view: EditorView; live: LiveLesson } | undefined;
  #suggestions: SuggestionSession | undefined;
  /** Suggested before the lesson and the room for it had come. */
  readonly #early: [passage: Passage, put: string][] = [];
  readonly #author: Options['author'];
  readonly #listeners = new Set<() => void>();

  constructor({ artifactId, author }: Options) {
    this.#author = author;
    if (artifactId !== undefined) void this.#bringSuggestions(artifactId);
  }

  async #bringSuggestions(artifactId: string): Promise<void> {
    const { name, id } = this.#author;
    const author = { author: name, authorId: id, kind: '' } as const;
    try {
      const session = await openSuggestionSession(artifactId, author);
      if (this.#isClosed) return session?.close();
      this.#suggestions = session;
      session?.onRemote(() => this.#show());
      this.#post();
      this.#show();
    } catch (error) {
      console.warn('[lessons] nobody can suggest anything:', error);
    }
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
    this.#post();
    return () => {
      isStopped = true;
      stop();
      this.#open = undefined;
    };
  }

  close(): void {
    this.#isClosed = true;
    this.#suggestions?.close();
    this.#suggestions = undefined;
  }

  #show(): void {
    const { view, live } = this.#open ?? {};
    if (view && !view.isDestroyed && live) {
      const { doc, tr } = view.state;
      const marks = [...this.#suggestedMarks(doc, live.crdt), ...recordedMarks(doc, live.crdt)];
      // Most lessons have none, and this is asked at each key.
      if (this.#hasMarks || marks.length > 0) view.dispatch(tr.setMeta(...withRevisions(marks)));
      this.#hasMarks = marks.length > 0;
      const { parentElement: area } = view.dom;
      area?.classList.toggle('fe-recording', this.#isOn);
      area?.style.setProperty('--fe-unrecorded', JSON.stringify(t('lessonReview.notRecorded')));
    }
    for (const tell of this.#listeners) tell();
  }

  #suggestedMarks(doc: Node, crdt: FlowCrdt): RevisionMark[] {
    return this.#proposals().flatMap((proposal) => {
      const place = placeOfProposal(crdt, proposal);
      const range = place && rangeOfPassage(doc, place);
      const { author, put: text } = proposal;
      return range ? { ...range, author, kind: 'delete', whole: false, text } : [];
    });
  }

  #proposals = (): readonly Proposal[] => this.#suggestions?.list() ?? [];

  get tracking(): boolean {
    return this.#isOn;
  }

  setTracking(on: boolean): void {
    this.#isOn = on;
    if (this.#open) this.#open.live.isRecording = on;
    this.#show();
  }

  /** Suggestions first: somebody waits for an answer. */
  revisions(): PendingRevision[] {
    const crdt = this.#open?.live.crdt;
    if (!crdt) return [];
    const { flow } = crdt;
    return [
      ...this.#proposals().map((one) => {
        const block = placeOfProposal(crdt, one)?.block;
        const section = flow.sections.findIndex(({ blocks }) =>
          blocks.some((record) => idOfBlock(record) === block),
        );
        return rowOfProposal(
          one,
          section < 0 || !block ? undefined : section,
          flow,
          this.#author.id,
        );
      }),
      ...crdt.review.revisions().map((one) => rowOf(one, flow)),
    ];
  }

  resolve(id: string, accept: boolean): void {
    const crdt = this.#open?.live.crdt;
    const proposal = this.#proposals().find((one) => one.id === id);
    if (!proposal) crdt?.review.resolveRevision(id, accept);
    else if (!accept || (crdt && applyProposal(crdt, proposal))) this.#suggestions?.remove(id);
    // Its words are still there to copy.
    else toast(t('lessonReview.placeGone'), 'bad');
  }

  resolveAll(accept: boolean): void {
    for (const { id } of this.#proposals()) this.resolve(id, accept);
    this.#open?.live.crdt.review.resolveAllRevisions(accept);
  }

  goto(id: string): void {
    const { view, live } = this.#open ?? {};
    if (!view || !live) return;
    const { doc, tr } = view.state;
    const proposal = this.#proposals().find((one) => one.id === id);
    const place = proposal && placeOfProposal(live.crdt, proposal);
    const [part] = live.crdt.review.revisions().find((one) => one.id === id)?.parts ?? [];
    const range = place ? rangeOfPassage(doc, place) : part && rangeOfPart(doc, part);
    if (!range) return;
    const selection =
      place || part?.range
        ? TextSelection.create(doc, range.from, range.to)
        : doc.nodeAt(range.from)?.isAtom
          ? NodeSelection.create(doc, range.from)
          : TextSelection.near(doc.resolve(range.from + 1));
    view.dispatch(tr.setSelection(selection).scrollIntoView());
    view.focus();
  }

  /** Other words for a passage; none delete it. */
  suggest(passage: Passage, put: string): void {
    this.#early.push([passage, put]);
    this.#post();
  }

  #post(): void {
    const crdt = this.#open?.live.crdt;
    if (!crdt || !this.#suggestions) return;
    for (const [passage, put] of this.#early.splice(0)) {
      this.#suggestions.post(wishFor(crdt, passage, put));
    }
  }

  subscribe(listener: () => void): () => void {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  }
}

const recordedMarks = (doc: Node, crdt: FlowCrdt): RevisionMark[] =>
  crdt.review.revisions().flatMap(({ author, parts }) =>
    parts.flatMap((part) => {
      const range = rangeOfPart(doc, part);
      return range ? { ...range, author, kind: part.kind, whole: !part.range } : [];
    }),
  );
