import { slideName } from '@dovrane/engines/deck/edit/reading.ts';
import {
  deletionsNow,
  proposeDeletion,
  type DeletionRecord,
} from '@dovrane/engines/deck/edit/review/deletions.ts';
import {
  revisionsNow,
  type RevisionRecord,
} from '@dovrane/engines/deck/edit/review/revisionsNow.ts';
import { chosenShapes } from '../acts/shapes.ts';
import { oncePerTable } from '../canvas/shapeKinds.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { plainPen } from '../text/pen.ts';
import { trackingPen } from './trackingPen.ts';

interface Proposed {
  revisions: readonly RevisionRecord[];
  deletions: readonly DeletionRecord[];
}

/** What is proposed in a deck and waits for a decision, and whether what is done here is proposed too. */
export class TrackedChanges {
  isOn = false;
  readonly #editor: EditedDeck;
  #known: Proposed = { revisions: [], deletions: [] };
  #isStale = true;

  constructor(editor: EditedDeck) {
    this.#editor = editor;
    const { name = '', id = '' } = editor.options.author ?? {};
    editor.core.author = { name, id, kind: '' };
    editor.core.onChange(() => (this.#isStale = true));
  }

  get all(): Proposed {
    const { core, slides } = this.#editor;
    // While the slides stay as they were, so does what is marked on them.
    if (this.#isStale && !slides.isHeld) {
      this.#isStale = false;
      this.#known = {
        revisions: revisionsNow(core),
        deletions: deletionsNow(core),
      };
    }
    return this.#known;
  }

  get isEmpty(): boolean {
    const { revisions, deletions } = this.all;
    return revisions.length + deletions.length === 0;
  }

  turn(isOn: boolean): void {
    const { text } = this.#editor;
    this.isOn = isOn;
    if (text) text.pen = isOn ? trackingPen() : plainPen;
    this.#editor.told();
  }

  /** Proposes to delete a slide. */
  proposeSlide(key: string): boolean {
    return this.#propose([{ key, shape: 0, text: slideName(this.#editor.core, key) }]);
  }

  /** Proposes to delete the shapes that are chosen; they stay, and are marked. */
  proposeShapes(): boolean {
    const { shapes } = this.#editor.scene;
    const key = this.#editor.slideUid();
    const chosen = oncePerTable(shapes, chosenShapes(this.#editor)).flatMap((order) => {
      const { id = 0, cell, locked, name = '' } = shapes[order] ?? {};
      const shape = cell?.table ?? id;
      const parts = cell ? shapes.filter((one) => one.cell?.table === shape) : [shapes[order]];
      const words = parts
        .flatMap((part) => part?.paras ?? [])
        .map((runs) => runs.map(({ t }) => t).join(''));
      return shape && !locked ? [{ key, shape, text: words.join(' ').trim() || name }] : [];
    });
    return this.#propose(chosen);
  }

  #propose(wanted: readonly { key: string; shape: number; text: string }[]): boolean {
    const { slides } = this.#editor;
    const known = this.all.deletions.map(
      ({ slide, shapeId }) => `${slides.keys[slide]} ${shapeId}`,
    );
    const news = wanted.filter(({ key, shape }) => !known.includes(`${key} ${shape}`));
    if (news.length === 0) return false;
    return this.#editor.edit((core) =>
      news
        .map(
          ({ key, shape, text }) => proposeDeletion(core, { key, shape, text }, core.author) !== '',
        )
        .some(Boolean),
    );
  }
}
