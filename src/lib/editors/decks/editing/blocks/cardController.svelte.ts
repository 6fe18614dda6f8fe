import { updateBlock } from '@dovrane/engines/deck/edit/learning/blocks.ts';
import { blocksNow } from '@dovrane/engines/deck/edit/now/learningNow.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import { isKind } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import { missingIn } from '@dovrane/engines/lessons/kinds/faults.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { cardFaults, type CardFault } from './cardFaults.ts';
import { openRecord, storedRecord, withFirstRows, type EditRecord } from './editRecords.ts';
import { isSame, mergeEdits } from './mergeEdits.ts';

/** What somebody wrote on a card, and the block as it stood then. */
interface Draft {
  opened: EditRecord;
  edit: EditRecord;
}

/** Of cards that were left without a save, as long as their deck is open. */
const drafts = new WeakMap<OpenDeck, Map<string, Draft>>();

type Deck = Pick<EditedDeck, 'core' | 'edit' | 'slideIndexOfUid'>;

/**
 * A block while somebody edits it. It is stored when they save, in one step; what others store meanwhile comes in, except
 * where something was written here.
 */
export class CardController {
  edit: EditRecord;
  /** Somebody has deleted it. What stands here stays. */
  isGone = $state(false);
  /** What stands here was written before, and never saved. */
  isRestored = $state(false);
  readonly #deck: Deck;
  readonly #id: string;
  readonly #drafts: Map<string, Draft>;
  #opened: EditRecord;

  /** Nothing when it is gone, or of a kind that nobody knows. */
  static open(deck: Deck, id: string): CardController | undefined {
    const opened = readNow(deck, id);
    return opened && new CardController(deck, id, opened);
  }

  private constructor(deck: Deck, id: string, opened: EditRecord) {
    this.#deck = deck;
    this.#id = id;
    this.#opened = opened;
    this.#drafts = drafts.get(deck.core) ?? new Map<string, Draft>();
    drafts.set(deck.core, this.#drafts);
    const draft = this.#drafts.get(id);
    const edit = draft ? mergeEdits(draft.opened, draft.edit, opened) : opened;
    this.edit = $state(toWriteIn(edit));
    this.isRestored = draft !== undefined;
  }

  /** The members that have to be written first. */
  get missing(): string[] {
    return missingIn(this.edit.kind, storedRecord(this.edit));
  }

  /** Why nobody could work with it yet. */
  get faults(): CardFault[] {
    return cardFaults(this.edit);
  }

  get saveable(): boolean {
    return !this.isGone && this.missing.length === 0 && this.faults.length === 0;
  }

  /** Takes in what others have stored since. */
  follow(): void {
    const now = readNow(this.#deck, this.#id);
    this.isGone = now === undefined;
    if (!now || isSame(now, this.#opened)) return;
    this.edit = toWriteIn(mergeEdits(this.#opened, this.#written, now));
    this.#opened = now;
  }

  /** False when it cannot be saved. What else belongs to it is written in the same step. */
  save(also?: (core: OpenDeck, slide: number) => void): boolean {
    this.follow();
    if (!this.saveable) return false;
    const [opened, saved] = [this.#opened, this.#written].map(storedRecord);
    if (opened && saved) {
      this.#deck.edit((core, slide) => {
        also?.(core, slide);
        return updateBlock(core, this.#id, opened, saved);
      });
    }
    this.#drafts.delete(this.#id);
    return true;
  }

  /** Leaves it as it was. The next opening brings back what was written here. */
  close(): void {
    const [opened, edit] = [this.#opened, this.#written];
    if (isSame(storedRecord(opened), storedRecord(edit))) this.#drafts.delete(this.#id);
    else this.#drafts.set(this.#id, { opened, edit });
  }

  /** Shows what is stored in the place of what was written here. */
  startAgain(): void {
    this.edit = toWriteIn(this.#opened);
    this.isRestored = false;
  }

  get #written(): EditRecord {
    return $state.snapshot(this.edit);
  }
}

/** What was opened stays as it is, to tell what was written since. */
const toWriteIn = (edit: EditRecord) => withFirstRows(structuredClone(edit));

function readNow(deck: Deck, id: string): EditRecord | undefined {
  const block = blocksNow(deck.core).find((one) => one['id'] === id);
  const kind = textIn(block?.['kind']);
  const [slide = ''] = textIn(block?.['link']).split('/');
  const isThere = deck.slideIndexOfUid(slide) >= 0;
  return block && isThere && isKind(kind) ? openRecord(kind, block) : undefined;
}
