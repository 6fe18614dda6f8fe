import type { CodeEditorHandle, CodeEditorOptions } from './editor.ts';
import { editBetween } from './editBetween.ts';

const LOOK =
  'absolute inset-0 size-full resize-none bg-transparent px-4 py-3 font-mono text-sm leading-relaxed text-texte focus-ring-inset';

/** A text area that keeps to the shared text, in both directions. */
export function mountCodeEditor(
  host: HTMLElement,
  { text, label, readOnly }: CodeEditorOptions,
): CodeEditorHandle {
  const area = document.createElement('textarea');
  // Lines that do not wrap have a place that can be reckoned.
  Object.assign(area, { className: LOOK, value: text.read(), readOnly, wrap: 'off' });
  Object.assign(area, { spellcheck: false, autocapitalize: 'off', ariaLabel: label });
  let known = area.value;

  function send() {
    const { at, remove, insert } = editBetween(known, area.value);
    const shared = text.read();
    const start = sharedOffset(shared, at);
    const end = sharedOffset(shared, at + remove);
    known = area.value;
    if (end > start) text.delete(start, end - start);
    if (insert) text.insert(start, insert);
  }

  function receive() {
    const { at, remove, insert } = editBetween(area.value, evenBreaks(text.read()));
    area.setRangeText(insert, at, at + remove, 'preserve');
    known = area.value;
  }

  area.addEventListener('input', send);
  const stop = text.observe(receive);
  host.append(area);

  return {
    unmount() {
      stop();
      area.remove();
    },
    reveal(from, to) {
      const [start = 0, end = 0] = [from, Math.max(from, to)].map(
        (at) => evenBreaks(text.read().slice(0, at)).length,
      );
      area.focus({ preventScroll: true });
      area.setSelectionRange(start, end);
      const lines = area.value.split('\n').length;
      const above = area.value.slice(0, start).split('\n').length - 1;
      area.scrollTop = (area.scrollHeight * above) / lines - area.clientHeight / 2;
    },
  };
}

/** A text area knows only line feeds; the shared text may break its lines otherwise. */
const evenBreaks = (text: string) => text.replace(/\r\n?/g, '\n');

function sharedOffset(shared: string, at: number): number {
  let offset = 0;
  for (let left = at; left > 0; left -= 1) offset += shared.startsWith('\r\n', offset) ? 2 : 1;
  return offset;
}
