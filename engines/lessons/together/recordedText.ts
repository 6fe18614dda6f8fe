import type { Delta } from '../../together/loro.ts';
import { formatsOf, PLAIN, textOf, type Run } from '../markup/inline.ts';

type Edits = Delta<string>[];

/** An edit of what readers see, as one of all letters: those that wait to be deleted stay. */
export function amongAll(edits: Edits, all: readonly Run[]): Edits {
  const waits = formatsOf(all).map(({ deleted }) => deleted !== undefined);
  if (!waits.includes(true)) return edits;
  const result: Edits = [];
  let at = 0;
  for (const edit of edits) {
    if (edit.insert !== undefined) result.push(edit);
    const isDeletion = edit.delete !== undefined;
    for (let left = edit.retain ?? edit.delete ?? 0; left > 0;) {
      const waiting = waits[at] === true;
      const most = waiting ? Infinity : left;
      let length = 1;
      while (length < most && waits[at + length] === waiting) length++;
      at += length;
      if (waiting) result.push({ retain: length });
      else {
        result.push(isDeletion ? { delete: length } : keeping(length, edit));
        left -= length;
      }
    }
  }
  return result;
}

const keeping = (retain: number, { attributes }: Edits[0]): Edits[0] => ({
  retain,
  ...(attributes && { attributes }),
});

/** Whose changes are recorded, and under which mark. */
export interface Recorder {
  mark: string;
  isOwn: (mark: string | undefined) => boolean;
  /** What stands beside an earlier change of the same person belongs to that. */
  joins: boolean;
}

/** So many letters stand there that an editor does not have at this place; fewer than none where it has too many. */
export interface Kept {
  at: number;
  length: number;
}

/** The same edits, so that somebody can decide later. One's own new letters go at once, all others stay and are marked. */
export function recordEdits(
  before: readonly Run[],
  edits: Edits,
  { mark, isOwn, joins }: Recorder,
): { edits: Edits; kept: Kept[] } {
  const formats = formatsOf(before);
  const written: Edits = [];
  const kept: Kept[] = [];
  let at = 0;
  let shown = 0;
  const markBetween = (from: number, to: number) => {
    const beside = [formats[from - 1], formats[to]].flatMap(({ added, deleted } = PLAIN) => [
      added,
      deleted,
    ]);
    return (joins ? beside.find(isOwn) : undefined) ?? mark;
  };
  /** What takes the place of letters is decided with them. */
  let replaced: string | undefined;
  const remove = (stop: number) => {
    replaced = markBetween(at, stop);
    while (at < stop) {
      const { added, deleted } = formats[at] ?? PLAIN;
      const from = at;
      do at++;
      while (at < stop && formats[at] === formats[from]);
      const length = at - from;
      if (isOwn(added)) written.push({ delete: length });
      else {
        const isNew = deleted === undefined;
        written.push({ retain: length, ...(isNew && { attributes: { deleted: replaced } }) });
        kept.push({ at: shown, length });
      }
    }
  };
  const insert = (words: string, attributes: Edits[0]['attributes']) => {
    const { length } = words;
    const begin = at - length;
    // Who joins what they have parted finds it as it was.
    const isBack =
      length > 1 &&
      textOf(before).slice(Math.max(0, begin), at) === words &&
      formats.slice(begin, at).every((one) => isOwn(one.deleted));
    if (isBack) {
      takeBack(written, length);
      written.push({ retain: length, attributes: { deleted: null } });
      kept.push({ at: shown - length, length: -length });
    } else if (attributes?.['deleted'] === undefined) {
      const added = replaced ?? markBetween(at, at);
      written.push({ insert: words, attributes: { ...attributes, added } });
    } else {
      // They stay where they wait already.
      kept.push({ at: shown, length: -length });
    }
    shown += length;
  };
  for (const edit of edits) {
    if (edit.insert !== undefined) insert(edit.insert, edit.attributes);
    else if (edit.delete !== undefined) remove(at + edit.delete);
    else {
      written.push(edit);
      at += edit.retain ?? 0;
      shown += edit.retain ?? 0;
      replaced = undefined;
    }
  }
  return { edits: written, kept };
}

/** The last letters that stay are told anew. */
function takeBack(edits: Edits, count: number): void {
  for (let left = count; left > 0;) {
    const last = edits.pop();
    const length = last?.retain ?? left;
    if (last && length > left) edits.push(keeping(length - left, last));
    left -= length;
  }
}

/** Decides about letters with these marks. */
export const decideEdits = (
  runs: readonly Run[],
  isMeant: (mark: string | undefined) => boolean,
  accept: boolean,
): Edits =>
  runs.map(({ text: { length }, formats: { added, deleted } }) => {
    const [comes, goes] = [isMeant(added), isMeant(deleted)];
    if ((comes && !accept) || (goes && accept)) return { delete: length };
    if (!comes && !goes) return { retain: length };
    return {
      retain: length,
      attributes: { ...(comes && { added: null }), ...(goes && { deleted: null }) },
    };
  });
