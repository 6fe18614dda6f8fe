import { getContext, setContext } from 'svelte';

/** What a field says when its value does not do; `{min}` and `{max}` are filled in. */
export interface FieldMessages {
  required: string;
  /** A select, check box, radio group or file that is missing. */
  choose: string;
  number: string;
  email: string;
  url: string;
  pattern: string;
  tooShort: string;
  tooLong: string;
  min: string;
  max: string;
  step: string;
}

export type MessagesProvider = () => FieldMessages | undefined;
export type Control = HTMLInputElement | HTMLSelectElement | HTMLTextAreaElement;

const KEY = Symbol('field messages');

/** Called in a layout, for every field below it. */
export function setFieldMessages(provider: MessagesProvider): void {
  setContext(KEY, provider);
}

/** Without a provider above, fields leave their messages to the browser. */
export function getFieldMessages(): MessagesProvider {
  return getContext<MessagesProvider | undefined>(KEY) ?? (() => undefined);
}

/** What is wrong with the control's value, in one sentence; empty when nothing is. */
export function validityMessage(control: Control, messages: FieldMessages): string {
  const { validity } = control;
  const range = {
    min: control.getAttribute('min') ?? '',
    max: control.getAttribute('max') ?? '',
  };
  if (validity.valueMissing) return isChoice(control) ? messages.choose : messages.required;
  if (validity.customError) return messages.required;
  if (validity.badInput) return messages.number;
  if (validity.typeMismatch) {
    return control.type === 'email' || control.type === 'url'
      ? messages[control.type]
      : messages.pattern;
  }
  if (validity.patternMismatch) return messages.pattern;
  if (validity.tooShort) return fill(messages.tooShort, { min: lengthOf(control, 'minlength') });
  if (validity.tooLong) return fill(messages.tooLong, { max: lengthOf(control, 'maxlength') });
  if (validity.rangeUnderflow) return fill(messages.min, range);
  if (validity.rangeOverflow) return fill(messages.max, range);
  if (validity.stepMismatch) return messages.step;
  return '';
}

const CHOICES = ['checkbox', 'radio', 'file'];
const isChoice = (control: Control) =>
  control instanceof HTMLSelectElement || CHOICES.includes(control.type);

const lengthOf = (control: Control, name: 'minlength' | 'maxlength') =>
  control.getAttribute(name) ?? '';

function fill(text: string, values: Record<string, string>): string {
  return text.replaceAll(/\{(\w+)\}/g, (whole, name: string) =>
    Object.hasOwn(values, name) ? String(values[name]) : whole,
  );
}
