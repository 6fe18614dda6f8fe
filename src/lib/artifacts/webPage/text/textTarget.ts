import { sourceElementAt } from '@dovrane/engines/pages/locators.ts';
import type { PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import { isHtmlFile } from '@dovrane/engines/pages/siteFiles.ts';
import { editBetween } from '@dovrane/ui/code/editBetween.ts';
import type { TextEdit } from '@dovrane/ui';
import type { FrameElement } from '#lib/bridge/wire/pageFrame.ts';
import { cleanInlineMarkup, closeTags } from './cleanInlineMarkup.ts';

type Cursors = NonNullable<ReturnType<PageDoc['cursorsAround']>>;

/** Where text that is typed in a page belongs in its source. */
export interface TextTarget {
  file: string;
  /** Around the last letter of the start tag, and the first of the end tag. */
  open: Cursors;
  close: Cursors;
  /** The text between them, as this person wrote or read it last, and as it stood in the source then. */
  seen: { mine: string; room: string };
}

/** "scripted": a script has changed what the source says. */
export type TextRefusal = 'not_in_source' | 'no_closing_tag' | 'markup' | 'scripted';

export type LocatedText =
  { target: TextTarget } | { refused: TextRefusal; at: { from: number; to: number } | null };

export type WrittenPage = Pick<PageDoc, 'text' | 'cursorsAround' | 'rangeOf' | 'rewrite'>;

export function locateTextTarget(
  page: WrittenPage,
  file: string,
  { locator, tag, inner: shown = '' }: Pick<FrameElement, 'locator' | 'tag' | 'inner'>,
): LocatedText {
  const text = isHtmlFile(file) ? page.text(file) : null;
  const found = text === null ? undefined : sourceElementAt(text, locator);
  if (text === null || found?.tag !== tag) return { refused: 'not_in_source', at: null };
  const { start, end, inner } = found;
  const at = { from: start, to: end };
  if (!inner) return { refused: 'no_closing_tag', at };
  const room = text.slice(inner.start, inner.end);
  if (cleanInlineMarkup(room, true) === null) return { refused: 'markup', at };
  const mine = cleanInlineMarkup(room) ?? '';
  if (mine !== cleanInlineMarkup(shown)) return { refused: 'scripted', at };
  const open = page.cursorsAround(file, end - 1, end);
  const close = page.cursorsAround(file, inner.end, inner.end + 1);
  if (!open || !close) return { refused: 'not_in_source', at };
  return { target: { file, open, close, seen: { mine, room } } };
}

/** Writes what the frame shows now into the source, where others may have written in the same line meanwhile. */
export function applyTextEdit(page: WrittenPage, target: TextTarget, shown: string): boolean {
  const { file, open, close, seen } = target;
  const [from, to] = [page.rangeOf(file, open)?.end, page.rangeOf(file, close)?.start];
  const text = page.text(file);
  const mine = cleanInlineMarkup(shown);
  if (from === undefined || to === undefined || text === null || mine === null) return false;
  const room = text.slice(from, to);
  const isAlone = room === seen.room && seen.mine === seen.room;
  const result = isAlone ? mine : closeTags(joinEdits(seen, mine, room));
  if (!page.rewrite(file, from, to, result)) return false;
  target.seen = { mine, room: result };
  return true;
}

/** My edit, carried over what the source says otherwise, and over what others wrote. */
function joinEdits(seen: TextTarget['seen'], mine: string, room: string): string {
  const { at, remove, insert } = wordEdit(seen.mine, mine);
  const steps = [wordEdit(seen.mine, seen.room), wordEdit(seen.room, room)];
  const carried = (place: number, side: 'start' | 'end') =>
    steps.reduce((moved, edit) => carry(moved, edit, side), place);
  const from = carried(at, 'end');
  const to = remove > 0 ? Math.max(from, carried(at + remove, 'start')) : from;
  return room.slice(0, from) + insert + room.slice(to);
}

/** Where one change could stand in several places, such as "two " or "wo t" taken away, it is the one between words. */
function wordEdit(from: string, to: string): TextEdit {
  const edit = editBetween(from, to);
  const { remove, insert } = edit;
  if (remove > 0 && insert) return edit;
  let { at } = edit;
  let piece = insert || from.slice(at, at + remove);
  const isBetween = () => at === 0 || /[\s>]/.test(from.charAt(at - 1));
  while (!isBetween() && from.charAt(at - 1) === piece.at(-1)) {
    at -= 1;
    piece = from.charAt(at) + piece.slice(0, -1);
  }
  return isBetween() ? { at, remove, insert: insert && piece } : edit;
}

/** A place within what was replaced goes to one side of it, so that nothing of the new text is lost. */
function carry(place: number, { at, remove, insert }: TextEdit, side: 'start' | 'end'): number {
  if (place <= at) return place;
  if (place >= at + remove) return place + insert.length - remove;
  return side === 'start' ? at : at + insert.length;
}
