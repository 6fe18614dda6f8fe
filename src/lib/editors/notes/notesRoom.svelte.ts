import {
  carryOver,
  historyOf,
  NOTES,
  notesOf,
  openNotes,
  openSeats,
  type Note,
  type Seat,
} from '@dovrane/engines/notes/notes.ts';
import type { SharedDocument } from '@dovrane/engines/together/document.ts';
import type { History } from '@dovrane/engines/together/history.ts';
import { Room } from '#lib/collab/room.svelte.ts';
import { readRoomCopy } from '#lib/collab/roomCopy.ts';

interface OpenNotes {
  document: SharedDocument;
  history: History;
  free(): void;
}

/** The notes as this page has them, with all who write them. */
export class NotesRoom extends Room<OpenNotes, Seat> {
  notes = $state.raw<readonly Note[]>([]);
  canUndo = $state(false);
  canRedo = $state(false);

  constructor(id: string, me: Seat) {
    const look = () => {
      if (!this.held) return;
      const { document, history } = this.held;
      this.notes = notesOf(document);
      this.canUndo = history.canUndo();
      this.canRedo = history.canRedo();
    };
    const open = (copy: Uint8Array): OpenNotes | undefined => {
      const document = openNotes(copy);
      if (!document) return undefined;
      const history = historyOf(document);
      const stop = document.onChange(look);
      const free = () => {
        stop();
        history.free();
        document.free();
      };
      return { document, history, free };
    };
    super(id, {
      form: NOTES,
      open,
      stored: async () => open(await readRoomCopy(id)),
      carryOver: (from, into, since) => carryOver(from.document, into.document, since),
      seats: openSeats,
      onChange: look,
    });
    this.seats.set(me);
  }
}
