import type { SharedText, TextEdit } from './editor.ts';
import { editBetween } from './editBetween.ts';
import { areaOffset, evenBreaks, sharedOffset } from './lineBreaks.ts';

/** While an input method makes a word of several keys, what others write waits for a pause. */
const WORD_PAUSE_MS = 800;

/**
 * Keeps a text area and the shared text alike, in both directions. Tells of every change; when it came from the shared
 * text, also where it ends. Answers how to stop.
 */
export function keepAlike(
  area: HTMLTextAreaElement,
  text: SharedText,
  changed: (end?: number) => void,
): () => void {
  area.value = text.read();
  /** Both as they were when they were alike. */
  let known = { area: area.value, shared: text.read() };
  /** What others have written since. */
  let held: readonly TextEdit[] = [];
  let wordPause: ReturnType<typeof setTimeout> | undefined;

  /** Answers where the person's own words end in the shared text. */
  function write(): number {
    const { at, remove, insert } = editBetween(known.area, area.value);
    const start = sharedOffset(known.shared, at);
    const end = sharedOffset(known.shared, at + remove);
    let place = start;
    for (const edit of editsAfter(held, { at: start, remove: end - start, insert })) {
      if (edit.remove > 0) text.delete(edit.at, edit.remove);
      if (edit.insert) text.insert(edit.at, edit.insert);
      place = edit.at + edit.insert.length;
    }
    return place;
  }

  function show(edits: readonly TextEdit[]) {
    let { shared } = known;
    let last = 0;
    for (const { at, remove, insert } of edits) {
      const start = areaOffset(shared, at);
      // One after the other: a caret within what is replaced would become a selection.
      area.setRangeText('', start, areaOffset(shared, at + remove), 'preserve');
      area.setRangeText(evenBreaks(insert), start, start, 'preserve');
      shared = shared.slice(0, at) + insert + shared.slice(at + remove);
      last = start + evenBreaks(insert).length;
    }
    known = { area: area.value, shared };
    changed(last);
  }

  function endWord() {
    clearTimeout(wordPause);
    wordPause = undefined;
    if (held.length === 0) return;
    const caret = write();
    held = [];
    known = { area: evenBreaks(text.read()), shared: text.read() };
    area.value = known.area;
    const at = areaOffset(known.shared, caret);
    area.setSelectionRange(at, at);
    changed();
  }

  area.addEventListener('input', () => {
    if (held.length > 0) return;
    write();
    known = { area: area.value, shared: text.read() };
    changed();
  });
  area.addEventListener('compositionupdate', () => {
    clearTimeout(wordPause);
    wordPause = setTimeout(endWord, WORD_PAUSE_MS);
  });
  area.addEventListener('compositionend', endWord);
  const stop = text.observe((edits) => {
    if (wordPause === undefined) show(edits);
    else held = [...held, ...edits];
  });
  return () => {
    stop();
    clearTimeout(wordPause);
  };
}

/** An edit as it is to be made after others, the last part first: what others wrote within it stays. */
function editsAfter(others: readonly TextEdit[], { at, remove, insert }: TextEdit): TextEdit[] {
  let place = at;
  let removed = [{ from: at, to: at + remove }];
  for (const other of others) {
    const end = other.at + other.remove;
    const grown = other.insert.length - other.remove;
    if (place > other.at) place = Math.max(place, end) + grown;
    removed = removed.flatMap(({ from, to }) => [
      { from, to: Math.min(to, other.at) },
      { from: Math.max(from, end) + grown, to: to + grown },
    ]);
    removed = removed.filter(({ from, to }) => to > from);
  }
  const gone = removed.map(({ from, to }) => ({ at: from, remove: to - from, insert: '' }));
  return [...gone.toReversed(), { at: place, remove: 0, insert }];
}
