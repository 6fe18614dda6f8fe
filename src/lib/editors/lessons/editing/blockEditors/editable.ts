import { rebaseEdits } from '@dovrane/engines/together/text.ts';
import { differenceOf } from '../document/differenceOf.ts';

/** A field of a block, in which others may be writing too. */
export interface Editable {
  /** What stands there now. Whoever writes in the field sees it after leaving it. */
  update(text: string): void;
  destroy(): void;
}

interface Field {
  /** What it showed when its text was last read. */
  shown: string;
  /** What the lesson says at this moment. */
  now: string;
}

const fields = new WeakMap<HTMLElement, Field>();

export function editable(element: HTMLElement, text: string): Editable {
  const field: Field = { shown: text, now: text };
  fields.set(element, field);
  element.textContent = text;
  const show = () => {
    // Browsers leave a line break in an empty field.
    if (plainTextOf(element).trim() === '' && element.innerHTML !== '') {
      element.replaceChildren();
      if (field.shown !== '') element.dispatchEvent(new InputEvent('input', { bubbles: true }));
    }
    if (plainTextOf(element) !== field.now) element.textContent = field.now;
    field.shown = field.now;
  };
  element.addEventListener('blur', show);
  return {
    update(next) {
      field.now = next;
      if (element.ownerDocument.activeElement !== element) show();
    },
    destroy: () => element.removeEventListener('blur', show),
  };
}

/** After a step back or forth, whoever writes in a field sees at once what it made of that, with the caret where it was. */
export function showStep(element: HTMLElement): void {
  const field = fields.get(element);
  if (!field || plainTextOf(element) === field.now) return;
  const caret = differenceOf(field.shown, field.now).reduce(
    (at, { retain = 0, insert = '' }) => at + retain + insert.length,
    0,
  );
  element.textContent = field.now;
  field.shown = field.now;
  element.ownerDocument.getSelection()?.collapse(element.firstChild ?? element, caret);
}

const plainTextOf = (element: HTMLElement) =>
  element.innerText.replace(/\u00A0/g, ' ').replace(/\n$/, '');

/** What stands in a field, with what others wrote there since it was shown. */
export function readText(element: HTMLElement): string {
  const typed = plainTextOf(element);
  const field = fields.get(element);
  if (!field) return typed;
  const { shown, now } = field;
  field.shown = typed;
  field.now = now === shown ? typed : joined(shown, typed, now);
  return field.now;
}

function joined(shown: string, typed: string, now: string): string {
  let [text, at] = ['', 0];
  for (const { retain = 0, delete: remove = 0, insert = '' } of rebaseEdits(
    shown,
    differenceOf(shown, typed),
    now,
  )) {
    text += now.slice(at, at + retain) + insert;
    at += retain + remove;
  }
  return text + now.slice(at);
}
