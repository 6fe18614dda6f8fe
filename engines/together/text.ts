import { LoroDoc, type Delta, type Frontiers, type LoroText } from './loro.ts';

/** One edit, at places as text areas count them. */
export interface TextEdit {
  at: number;
  remove: number;
  insert: string;
}

/**
 * Writes an edit. A text area may cut letters such as 😀 in half, when one takes the place of another that begins
 * alike; the library refuses halves, so the other half is written again.
 */
export function editText(text: LoroText, { at, remove, insert }: TextEdit) {
  const stop = Math.min(at + remove, text.length);
  const from = startOfLetter(text, at);
  const last = startOfLetter(text, stop);
  const end = last < stop ? last + 2 : last;
  const whole = text.slice(from, end);
  const written = whole.slice(0, at - from) + insert + whole.slice(stop - from);
  if (end > from) text.delete(from, end - from);
  if (written) text.insert(from, written);
}

function startOfLetter(text: LoroText, at: number) {
  const letters = text.convertPos(at, 'utf16', 'unicode') ?? at;
  return text.convertPos(letters, 'unicode', 'utf16') ?? at;
}

/** What an event of the library says, each edit on the text that the one before left. */
export function editsOf(delta: Delta<string>[]): TextEdit[] {
  const edits: TextEdit[] = [];
  let at = 0;
  let last: TextEdit | undefined;
  for (const { retain = 0, delete: remove = 0, insert = '' } of delta) {
    if (retain) last = undefined;
    at += retain;
    if (!remove && !insert) continue;
    if (!last) edits.push((last = { at, remove: 0, insert: '' }));
    last.remove += remove;
    last.insert += insert;
    at += insert.length;
  }
  return edits;
}

/**
 * What somebody did to the base, as edits on another text that came of it. Both count as written at once, so
 * nothing of either is lost.
 */
export function rebaseEdits(base: string, edits: Delta<string>[], onto: string): Delta<string>[] {
  const one = docOf(base);
  const other = one.fork();
  one.getText('text').applyDelta(edits);
  other.getText('text').applyDelta(compareWords(base, onto));
  const before = other.frontiers();
  other.import(one.export({ mode: 'update' }));
  const rebased = textChanges(other, before);
  one.free();
  other.free();
  return rebased;
}

/** The edits on a document's text since then. */
export const textChanges = (doc: LoroDoc, since: Frontiers): Delta<string>[] =>
  doc
    .diff(since, doc.frontiers(), false)
    .flatMap(([, diff]) => (diff.type === 'text' ? diff.diff : []));

/** Two texts with nothing in common still share letters, and what comes between those would tear words apart. */
function compareWords(from: string, to: string): Delta<string>[] {
  const parts = Math.max(from.length, to.length) > LONG ? LINES : WORDS;
  const known = apart(from, parts);
  const doc = docOf(known);
  const before = doc.frontiers();
  doc.getText('text').updateByLine(apart(to, parts));
  const changes = textChanges(doc, before);
  doc.free();
  let at = 0;
  const lengthOf = (count: number) => together(known.slice(at, (at += count))).length;
  return changes.map(({ retain, delete: remove, insert }) => {
    if (retain) return { retain: lengthOf(retain) };
    return remove ? { delete: lengthOf(remove) } : { insert: together(insert ?? '') };
  });
}

/** Beyond so many letters, comparing words takes too long. */
const LONG = 20_000;
const LINES = /\n|[^\n]+/g;
/** Words, and each other sign by itself. */
export const WORDS = /\n|[[\p{L}\p{M}\p{N}]--\p{Ideographic}]+|[^]/gv;

/** Each part on a line of its own, as the library compares lines; an empty one stands for the end of a line. */
const apart = (text: string, parts: RegExp) =>
  (text.match(parts) ?? []).map((part) => (part === '\n' ? part : `${part}\n`)).join('');

const together = (lines: string) => lines.replace(/([^\n]*)\n/g, (_, part: string) => part || '\n');

function docOf(text: string) {
  const doc = new LoroDoc();
  if (text) doc.getText('text').insert(0, text);
  return doc;
}
