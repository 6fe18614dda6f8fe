import type { SharedText, TextEdit } from './editor.ts';
import { editBetween } from './editBetween.ts';
import { evenBreaks, sharedOffset } from './lineBreaks.ts';

/** While an input method makes a word of several keys, what others write waits for a pause. */
const WORD_PAUSE_MS = 800;

/**
 * Keeps a text area and the shared text alike, in both directions. Tells of every change, with the edit when it came
 * from the shared text; answers how to stop.
 */
export function keepAlike(
  area: HTMLTextAreaElement,
  text: SharedText,
  changed: (edit?: TextEdit) => void,
): () => void {
  area.value = text.read();
  /** Both as they were when they were alike. */
  let known = { area: area.value, shared: text.read() };
  /** What others have written since. */
  let held: readonly TextEdit[] = [];
  let frame = 0;
  let wordPause: ReturnType<typeof setTimeout> | undefined;

  function join() {
    cancelAnimationFrame(frame);
    frame = 0;
    if (area.value !== known.area) write();
    if (held.length > 0) show();
  }

  function write() {
    const { at, remove, insert } = editBetween(known.area, area.value);
    const start = sharedOffset(known.shared, at);
    const end = sharedOffset(known.shared, at + remove);
    for (const edit of editsAfter(held, { at: start, remove: end - start, insert })) {
      if (edit.remove > 0) text.delete(edit.at, edit.remove);
      if (edit.insert) text.insert(edit.at, edit.insert);
    }
    known = { area: area.value, shared: text.read() };
    changed();
  }

  function show() {
    const shared = text.read();
    const edit = editBetween(area.value, evenBreaks(shared));
    area.setRangeText(edit.insert, edit.at, edit.at + edit.remove, 'preserve');
    known = { area: area.value, shared };
    held = [];
    changed(edit);
  }

  /** When many write, one look at the text is enough for all that comes until the page is drawn again. */
  function receive(edits: readonly TextEdit[]) {
    held = [...held, ...edits];
    if (wordPause === undefined) frame ||= requestAnimationFrame(join);
  }

  function makeWord() {
    clearTimeout(wordPause);
    wordPause = setTimeout(endWord, WORD_PAUSE_MS);
  }

  function endWord() {
    clearTimeout(wordPause);
    wordPause = undefined;
    join();
  }

  area.addEventListener('input', () => {
    if (wordPause === undefined || held.length === 0) join();
  });
  area.addEventListener('compositionupdate', makeWord);
  area.addEventListener('compositionend', endWord);
  const stop = text.observe(receive);
  return () => {
    stop();
    clearTimeout(wordPause);
    cancelAnimationFrame(frame);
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
