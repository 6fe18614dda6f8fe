import * as v from 'valibot';
import { findPlace, markPlace } from '../together/cursors.ts';
import { openPresence, type Presence, type PresenceOptions } from '../together/presence.ts';
import { editsOf, editText, type TextEdit } from '../together/text.ts';
import { typingIn, type PageDoc } from './pageDoc.ts';
import { isHeldAsText } from './pageParts.ts';
import { LARGEST_TEXT } from './siteFiles.ts';

/** What a code editor needs of one file. */
export interface FileTextBinding {
  read(): string;
  insert(offset: number, text: string): void;
  delete(offset: number, length: number): void;
  /** False for a text that would be no text file of a page any more. */
  admits(next: { length: number; toString(): string }): boolean;
  undo(): boolean;
  redo(): boolean;
  /** Every change but those made by this binding's file editor; each edit applies to what the one before left. */
  observe(tell: (edits: TextEdit[]) => void): () => void;
}

/** Null when the path holds no text. `onfull` hears when the person wants to make it too long. */
export function fileTextBinding(
  page: PageDoc,
  path: string,
  onfull?: () => void,
): FileTextBinding | null {
  const text = page.sharedText(path);
  if (!text) return null;
  const origin = typingIn(path);
  // It knows only what is typed from here on.
  const history = page.historyOf(path);
  const write = (edit: TextEdit) => page.document.edit(origin, () => editText(text, edit));
  return {
    read: () => text.toString(),
    insert: (at, insert) => write({ at, remove: 0, insert }),
    delete: (at, remove) => write({ at, remove, insert: '' }),
    admits(next) {
      // No letter takes more than three bytes for each of its units.
      const isShort = next.length * 3 <= LARGEST_TEXT || next.length <= text.length;
      const isAdmitted = isShort || isHeldAsText(path, next.toString());
      if (!isAdmitted) onfull?.();
      return isAdmitted;
    },
    undo: history.undo,
    redo: history.redo,
    observe: (tell) =>
      page.document.onChange(({ origin: by, events }) => {
        if (by === origin) return;
        const edits = events.flatMap(({ target, diff }) =>
          target === text.id && diff.type === 'text' ? editsOf(diff.diff) : [],
        );
        if (edits.length > 0) tell(edits);
      }),
  };
}

const place = v.nullable(v.string());
const pagePeer = v.object({
  name: v.string(),
  color: v.pipe(v.string(), v.regex(/^#[0-9a-f]{6}$/i)),
  kind: v.optional(v.literal('agent')),
  /** The file in which somebody writes. */
  path: place,
  /** Places that stay with their letters while others write; null without a selection. */
  anchor: place,
  head: place,
});
/** What others see of somebody who has the page open. */
export type PagePeer = v.InferOutput<typeof pagePeer>;

/** Lives as long as the room, whichever document that has. */
export const openPagePresence = (options: Omit<PresenceOptions<PagePeer>, 'read'>) =>
  openPresence({ ...options, read: (state) => (v.is(pagePeer, state) ? state : undefined) });

export interface FileSelection {
  anchor: number;
  head: number;
}

export interface FilePeer extends FileSelection {
  id: string;
  name: string;
  color: string;
}

export interface FilePresenceBinding {
  /** Null without a selection. */
  setLocal(selection: FileSelection | null): void;
  /** Tells at once, and whenever somebody moves, comes or goes. */
  observe(tell: (peers: FilePeer[]) => void): () => void;
}

/** Where people are in one file. */
export function filePresenceBinding(
  page: PageDoc,
  presence: Presence<PagePeer>,
  path: string,
  me: Pick<PagePeer, 'name' | 'color' | 'kind'>,
): FilePresenceBinding {
  const mark = (at: number) => {
    const text = page.sharedText(path);
    return text && markPlace(text, at);
  };
  const find = (marked: string | null) => {
    const text = page.sharedText(path);
    return text && marked !== null ? findPlace(page.document.loro, text, marked) : undefined;
  };
  const peers = (others: Map<bigint, PagePeer>) =>
    [...others].flatMap(([id, { path: where, name, color, ...places }]) => {
      if (where !== path) return [];
      const [anchor, head] = [find(places.anchor), find(places.head)];
      if (anchor === undefined || head === undefined) return [];
      return [{ id: String(id), name, color, anchor, head }];
    });
  return {
    setLocal(selection) {
      const anchor = selection && mark(selection.anchor);
      presence.set({ ...me, path, anchor, head: selection && mark(selection.head) });
    },
    observe(tell) {
      tell(peers(presence.others()));
      return presence.onChange((others) => tell(peers(others)));
    },
  };
}
