import {
  filePresenceBinding,
  fileTextBinding,
  type FilePresenceBinding,
  type FileTextBinding,
  type PagePeer,
} from '@dovrane/engines/pages/fileBindings.ts';
import type { PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import { editsBetween } from '@dovrane/engines/pages/textEdits.ts';
import { editsOf } from '@dovrane/engines/together/text.ts';
import type { PageRoom } from './openPageRoom.ts';

/** One text file of a page, as its editor needs it. */
export interface RoomFile {
  text: FileTextBinding;
  presence: FilePresenceBinding;
}

/**
 * Holds on when another document takes the place of the page: the editor only hears what differs, and whoever writes
 * goes on where the caret is.
 */
export function openRoomFile(
  room: PageRoom,
  path: string,
  me: Pick<PagePeer, 'name' | 'color'>,
  onfull: () => void,
): RoomFile {
  const text = () => fileTextBinding(room.page, path, onfull);
  const presence = () => filePresenceBinding(room.page, room.seats, path, me);
  const textIn = (page: PageDoc) => page.text(path) ?? '';

  /** `before` is the document that was there until now. */
  function follow(observe: (before?: PageDoc) => (() => void) | undefined): () => void {
    let stop = observe();
    const stopTurning = room.onTurn((before) => {
      stop?.();
      stop = observe(before);
    });
    return () => {
      stop?.();
      stopTurning();
    };
  }

  return {
    text: {
      read: () => textIn(room.page),
      insert: (at, words) => text()?.insert(at, words),
      delete: (at, length) => text()?.delete(at, length),
      admits: (next) => text()?.admits(next) ?? false,
      undo: () => text()?.undo() ?? false,
      redo: () => text()?.redo() ?? false,
      observe: (tell) =>
        follow((before) => {
          const edits = before ? editsOf(editsBetween(textIn(before), textIn(room.page))) : [];
          if (edits.length > 0) tell(edits);
          return text()?.observe(tell);
        }),
    },
    presence: {
      setLocal: (selection) => presence().setLocal(selection),
      observe: (tell) => follow(() => presence().observe(tell)),
    },
  };
}
