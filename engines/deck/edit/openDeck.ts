import { changesIn } from '../../changes/changes.ts';
import { beginChanges } from '../../changes/stretches.ts';
import { openWritingHistory } from '../../changes/writingHistory.ts';
import { OfficePackage } from '../../office/officePackage.ts';
import { UnreadableFile } from '../../office/unreadableFile.ts';
import type { SharedDocument } from '../../together/document.ts';
import { openDeckFile } from '../read/deckFile.ts';
import { sizeOf } from '../read/readDeck.ts';
import { heldDeck, ROOT, slideOf } from './held/heldDeck.ts';
import { deckNow, type SlideNow } from './now/deckNow.ts';
import { PARTS, putHeldParts } from './held/heldParts.ts';
import { designNow, layDesign } from './now/designs.ts';
import type { DeckWriter } from './writer.ts';

interface Known {
  slide: SlideNow | undefined;
  text: string;
  /** Something that it shows may be another by now. */
  stale: boolean;
}

export type OpenedDeck = ReturnType<typeof openDeck>;

/** Opens a deck to be changed, with the changes that it has already. Throws `UnreadableFile`. */
export function openDeck(source: Uint8Array, document?: SharedDocument) {
  const deck = openDeckFile(source);
  nameMedia(deck);
  const size = sizeOf(deck);
  const held = heldDeck(deck, source);
  const changes = changesIn(document ?? beginChanges(held.file), held.file);
  const now = deckNow(deck, held, changes, size);
  const known = new Map<string, Known>();
  const listeners = new Set<(keys: ReadonlySet<string>) => void>();
  let design = '';

  /** Masters show a chosen design from then on; without one, as the file has them. */
  function layChosenDesign(): void {
    const chosen = designNow(changes);
    const next = chosen ? JSON.stringify(chosen.look) : '';
    if (next === design) return;
    design = next;
    const file = new OfficePackage(source);
    if (chosen) layDesign(file, deck.presentationPart, chosen.look);
    const { slides } = deck;
    Object.assign(deck, openDeckFile(file), { slides });
    putHeldParts(changes, file);
    nameMedia(deck);
  }
  layChosenDesign();
  putHeldParts(changes, deck.package);

  const stop = changes.onChange((changed) => {
    const keys = new Set([...changed].map((node) => (node === ROOT ? '' : slideOf(node))));
    if (keys.delete(PARTS)) putHeldParts(changes, deck.package);
    if (changed.has(ROOT)) layChosenDesign();
    // Numbers of slides, and the design, may show on all of them.
    for (const [key, one] of known) if (keys.has('') || keys.has(key)) one.stale = true;
    if (keys.size > 0) listeners.forEach((tell) => tell(keys));
  });

  function read(key: string, isAskedFor: boolean): Known {
    const before = known.get(key);
    if (before && !(before.stale && isAskedFor)) return before;
    const slide = readSlide(key);
    const text = slide ? JSON.stringify(slide.scene) : '';
    // Whoever has the text already knows by its identity that nothing has changed.
    const next = { slide, text: before?.text === text ? before.text : text, stale: false };
    known.set(key, next);
    return next;
  }

  function readSlide(key: string): SlideNow | undefined {
    try {
      return now.read(key);
    } catch (error) {
      if (error instanceof UnreadableFile) return undefined;
      throw error;
    }
  }

  const writer: DeckWriter = {
    source,
    deck,
    size,
    held,
    changes,
    now,
    lastRead: (key) => read(key, false).slide,
    refresh: (key) => read(key, true).slide,
  };
  const history = openWritingHistory(changes.document);
  return {
    writer,
    history,
    sceneText: (key: string) => read(key, true).text,
    /** The slides that were asked for so far; nothing where one cannot be read. */
    known: () => new Map(Array.from(known, ([key, { slide }]) => [key, slide])),
    onChange(tell: (keys: ReadonlySet<string>) => void) {
      listeners.add(tell);
      return () => void listeners.delete(tell);
    },
    free() {
      stop();
      history.free();
      changes.stop();
      changes.document.free();
    },
  };
}

/** In the order of the file, so that they have the same names whatever is read first. */
function nameMedia({ package: file, mediaName }: DeckWriter['deck']): void {
  for (const part of file.names) if (/\/media\//i.test(part)) mediaName(part);
}
