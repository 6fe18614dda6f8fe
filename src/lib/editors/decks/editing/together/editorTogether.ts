import {
  cursorAnchor,
  movedAnchor,
  resolveAnchor,
} from '@dovrane/engines/deck/edit/together/anchors.ts';
import { anchorFromText, anchorToText } from '@dovrane/engines/deck/edit/together/deckPresence.ts';
import { takeWholeWords } from '@dovrane/engines/deck/edit/together/wholeWords.ts';
import type { SlideScene } from '@dovrane/engines/deck/scene.ts';
import { writersOf } from '@dovrane/engines/together/document.ts';
import { runsOf } from '@dovrane/engines/together/runs.ts';
import { nameOfPeer } from './nameOfPeer.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { CollabDeltaTracker } from './collabDeltaTracker.ts';

/** Somebody else who has the deck open. */
export interface DeckPeer {
  /** Unlike those of all others. */
  peer: string;
  /** "" when it is not known. */
  name: string;
  color: string;
  /** From 0. */
  slide: number;
}

/** Where somebody else writes on the slide in sight. */
export interface RemoteCursor {
  slide: number;
  run: number;
  char: number;
  color: string;
  name: string;
  kind: 'agent' | undefined;
}

/** Something that an agent did here, which can be taken back as a whole. */
export interface AgentRun {
  id: string;
  name: string;
  /** It was taken back, and can be put back. */
  restore: boolean;
}

interface Place {
  run: number;
  char: number;
}

/** So long after an agent began, people still ask themselves what it did. */
const FRESH_MS = 3_600_000;

/** What others do in an open deck, and what they are told of this editor. */
export class EditorTogether {
  readonly #editor: PresentationEditor;
  readonly #changes: CollabDeltaTracker;
  /** The letters that the caret and the other end of what is chosen stand behind. */
  #marks: { caret?: Uint8Array | undefined; anchor?: Uint8Array | undefined } = {};
  /** They wrote in tabs that are gone, and this one has brought back what these had not sent. */
  readonly #left = new Set<string>();
  readonly #places = new Map<string, { scene: SlideScene; place: Place | undefined }>();
  #identity = { name: '', color: '#888888', id: '' };
  #run: AgentRun | null | undefined;
  #willDraw = false;

  constructor(editor: PresentationEditor) {
    this.#editor = editor;
    this.#changes = new CollabDeltaTracker(() => editor.core);
    this.#changes.opened();
    editor.core.onChange(() => (this.#run = undefined));
  }

  // Changes

  /** While the changes of an agent land, slides stay as they were. `land` brings them up to date. */
  apply(
    updates: readonly Uint8Array[],
    lands: () => boolean,
    { isBack } = { isBack: false },
  ): ReturnType<PresentationEditor['applyCollabOps']> {
    const { core, input, slides, isDestroyed } = this.#editor;
    if (isDestroyed) return 'unchanged';
    // Both know shapes by their places, which others may change.
    input.settle();
    input.letGo();
    const isLanding = slides.isHeld;
    if (!isLanding) this.#mark();
    slides.hold();
    if (isBack) for (const writer of updates.flatMap(writersOf)) this.#left.add(`${writer}`);
    const status = this.#changes.received(() =>
      takeWholeWords(core.document, updates, {
        left: this.#left,
        isBack,
        moved: (before, now) => this.#move(before, now),
      }),
    );
    if (status === 'changed' ? !lands() : !isLanding) this.land();
    return status;
  }

  land(): void {
    const editor = this.#editor;
    const { slides } = editor;
    if (editor.isDestroyed || !slides.isHeld) return;
    const key = editor.slideUid();
    const changed = slides.release();
    if (!changed.has('') && !changed.has(key)) return;
    editor.refresh();
    if (editor.slideUid() === key && this.#putBack()) editor.render();
  }

  pieces = () => this.#changes.pieces();

  /** The caret stays with its letter, whatever others write before it. */
  #mark(): void {
    const { text, core, current, view } = this.#editor;
    const markOf = (place: Place | undefined) =>
      place && cursorAnchor(core, current, place.run, place.char);
    this.#marks = text?.caret
      ? {
          caret: markOf(text.caretRunChar(...view)),
          anchor: markOf(text.anchorRunChar(...view)),
        }
      : {};
  }

  /** A letter goes by another mark now. */
  #move(before: string, now: string): void {
    const { caret, anchor } = this.#marks;
    this.#marks = {
      caret: caret && movedAnchor(caret, before, now),
      anchor: anchor && movedAnchor(anchor, before, now),
    };
  }

  #putBack(): boolean {
    const { text, view } = this.#editor;
    const { caret, anchor } = this.#marks;
    const place = caret && this.#resolve(caret);
    if (!text?.caret || !place) return false;
    text.setCaretFromRunChar(...view, place.run, place.char);
    const end = anchor && this.#resolve(anchor);
    if (end) text.setAnchorFromRunChar(...view, end.run, end.char);
    else text.clearAnchor();
    return true;
  }

  #resolve(anchor: Uint8Array): Place | undefined {
    const { core, current } = this.#editor;
    return resolveAnchor(core, current, anchor);
  }

  // People

  setIdentity(name: string, color: string, id: string): void {
    this.#identity = { name, color, id };
  }

  /** Answers the message that tells where the person is. */
  publish(): Uint8Array {
    const { core, slides } = this.#editor;
    const { name, color, id } = this.#identity;
    // What is in sight while changes land is not where letters are counted.
    if (!slides.isHeld) this.#mark();
    const { caret } = this.#marks;
    return core.presence.set({
      name,
      color,
      ...(id && { id }),
      slide: this.#editor.slideUid(),
      ...(caret && { caret: anchorToText(caret) }),
    });
  }

  /** Whether somebody has come or gone. */
  meet(message: Uint8Array): boolean {
    const { presence } = this.#editor.core;
    const before = [...presence.others().keys()].join();
    if (presence.take(message)) this.#drawSoon();
    return [...presence.others().keys()].join() !== before;
  }

  /** Many move their carets at once. */
  #drawSoon(): void {
    if (this.#willDraw) return;
    this.#willDraw = true;
    requestAnimationFrame(() => {
      this.#willDraw = false;
      this.#editor.render();
    });
  }

  peers(): DeckPeer[] {
    const { core, options } = this.#editor;
    return Array.from(core.presence.others(), ([peer, { name, color, kind, slide }]) => ({
      peer: `${peer}`,
      name: kind ? nameOfPeer({ name, kind }, options.peerWords?.()) : name,
      color,
      slide: Math.max(0, this.#editor.slideIndexOfUid(slide)),
    }));
  }

  remoteCursors(): RemoteCursor[] {
    const { core, current } = this.#editor;
    const here = this.#editor.slideUid();
    return [...core.presence.others().values()].flatMap(({ slide, caret, color, name, kind }) => {
      const place = slide === here && caret ? this.#placeOf(caret) : undefined;
      return place ? { slide: current, ...place, color, name, kind } : [];
    });
  }

  /** Looked for once in each state of the slide. */
  #placeOf(caret: string): Place | undefined {
    const { scene, slides } = this.#editor;
    const known = this.#places.get(caret);
    if (known && (known.scene === scene || slides.isHeld)) return known.place;
    // The deck would answer for what is not in sight yet.
    if (slides.isHeld) return undefined;
    if (!known && this.#places.size > 100) this.#places.clear();
    const place = this.#resolve(anchorFromText(caret));
    this.#places.set(caret, { scene, place });
    return place;
  }

  // Agents

  /** The last one, unless it was long ago. */
  agentRun(): AgentRun | null {
    if (this.#run !== undefined) return this.#run;
    const { core, options } = this.#editor;
    const last = runsOf(core.document).at(-1);
    const isFresh = last && Date.now() - Date.parse(last.at) < FRESH_MS;
    const name = last && nameOfPeer({ name: last.by, kind: 'agent' }, options.peerWords?.());
    this.#run = isFresh && name ? { id: last.key, name, restore: last.undone } : null;
    return this.#run;
  }
}
