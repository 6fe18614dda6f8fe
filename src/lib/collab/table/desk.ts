import type { SharedDocument } from '@dovrane/engines/together/document.ts';
import type { History } from '@dovrane/engines/together/history.ts';
import type { Presence } from '@dovrane/engines/together/presence.ts';
import {
  caretAt,
  historyOf,
  onText,
  tableText,
  writeText,
  type Seat,
} from '@dovrane/engines/together/table.ts';
import type { SharedText, TextPeer, TextPresence } from '@dovrane/ui';
import { caretPlaces, type CaretPlaces } from './caretPlaces.ts';

/** The table's document as an editor works on it. */
export interface Desk {
  document: SharedDocument;
  history: History;
  text: SharedText;
  presence: TextPresence;
  /** Where a caret stands now. */
  placeOf(caret: string): number | undefined;
  free(): void;
}

/** `me` is how the others see the person. */
export function openDesk(document: SharedDocument, seats: Presence<Seat>, me: Seat): Desk {
  const history = historyOf(document);
  const carets = caretPlaces(document);
  return {
    document,
    history,
    text: {
      read: () => tableText(document),
      insert: (at, insert) => writeText(document, { at, remove: 0, insert }),
      delete: (at, remove) => writeText(document, { at, remove, insert: '' }),
      observe: (changed) => onText(document, changed),
      undo: history.undo,
      redo: history.redo,
    },
    presence: {
      setLocal(selection) {
        const caret = selection && {
          anchor: caretAt(document, selection.anchor),
          head: caretAt(document, selection.head),
        };
        seats.set({ ...me, ...(caret && { caret }) });
      },
      observe(changed) {
        let frame = 0;
        const tell = () => {
          frame = 0;
          changed(peersIn(seats.others(), carets));
        };
        // Many move at once: they are looked for when they are to be drawn.
        const tellSoon = () => void (frame ||= requestAnimationFrame(tell));
        const stops = [seats.onChange(tellSoon), document.onChange(tellSoon)];
        tell();
        return () => {
          cancelAnimationFrame(frame);
          stops.forEach((stop) => stop());
        };
      },
    },
    placeOf: carets.placeOf,
    free() {
      carets.stop();
      history.free();
      document.free();
    },
  };
}

function peersIn(seats: Map<bigint, Seat>, { placeOf }: CaretPlaces): TextPeer[] {
  return [...seats.values()].flatMap(({ name, color, caret }) => {
    const anchor = caret && placeOf(caret.anchor);
    const head = caret && placeOf(caret.head);
    return anchor === undefined || head === undefined ? [] : [{ name, color, anchor, head }];
  });
}
