import '../styles/index.css';
import { afterEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { autosize } from './autosize.ts';
import { fieldChecks } from './fieldChecks.ts';
import { validityMessage } from './messages.ts';
import { sampleMessages } from './sampleMessages.ts';
import { takesFocus } from './takesFocus.ts';
import TextAreaField from './TextAreaField.svelte';
import TextField from './TextField.svelte';
import TextFieldGallery from './TextField.gallery.svelte';

const drawn: HTMLElement[] = [];
afterEach(() => {
  for (const element of drawn.splice(0)) element.remove();
  vi.restoreAllMocks();
});

function draw(html: string): HTMLFormElement {
  const form = document.createElement('form');
  form.innerHTML = html;
  document.body.append(form);
  drawn.push(form);
  return form;
}

test.each([
  ['<input type="email" required />', '', 'required'],
  ['<input type="email" required />', 'x', 'email'],
  ['<input type="url" />', 'x', 'url'],
  ['<input pattern="[a-z]+" />', 'X', 'pattern'],
  ['<select required><option value="">-</option></select>', '', 'choose'],
  ['<input type="checkbox" required />', undefined, 'choose'],
  ['<input type="radio" name="r" required />', undefined, 'choose'],
  ['<input type="file" required />', undefined, 'choose'],
  ['<input type="number" min="1" max="10" />', '0', 'Between 1 and 10.'],
  ['<input type="number" min="1" max="10" />', '11', 'At most 10.'],
  ['<input type="number" step="5" />', '3', 'step'],
  ['<input required />', 'x', ''],
])('%s with the value %s says: %s', (html, value, key) => {
  const [control] = draw(html).elements;
  if (!(control instanceof HTMLInputElement || control instanceof HTMLSelectElement))
    throw new Error(html);
  if (value) control.value = value;
  const expected = Object.entries(sampleMessages).find(([name]) => name === key)?.[1] ?? key;
  expect(validityMessage(control, sampleMessages)).toBe(expected);
});

test('lengths count what is typed; a placeholder without a value stays', async () => {
  const [control] = draw('<textarea minlength="5"></textarea>').elements;
  if (!(control instanceof HTMLTextAreaElement)) throw new Error('no text area');
  await userEvent.type(control, 'ab');
  const tooShort = 'From {min} to {max}.';
  expect(validityMessage(control, { ...sampleMessages, tooShort })).toBe('From 5 to {max}.');
});

test('each field of a form says what is wrong with it, until it is mended', async () => {
  await render(TextFieldGallery);
  const email = page.getByRole('textbox', { name: 'E-mail' });
  const places = page.getByRole('spinbutton', { name: 'Places' });
  await page.getByRole('button', { name: 'Invite' }).click();

  await expect.element(email).toHaveFocus();
  await expect.element(email).toHaveAccessibleDescription(sampleMessages.required);
  await expect.element(places).toHaveAccessibleDescription('At most 10.');
  await userEvent.keyboard('ada');
  await expect.element(email).toBeInvalid();
  await userEvent.keyboard('@example.org');
  await expect.element(email).not.toHaveAttribute('aria-invalid');
  await expect.element(places).toBeInvalid();
});

test.each([
  ['<input required />', 'required'],
  ['<textarea required></textarea>', 'required'],
  ['<input />', ''],
  ['<input type="password" required />', ''],
])('spaces alone in %s are: %s', async (html, found) => {
  const form = draw(html);
  const control = form.querySelector<HTMLInputElement | HTMLTextAreaElement>('input, textarea');
  if (!control) throw new Error('no field');
  const report = vi.fn();
  fieldChecks(() => sampleMessages, report)(control);
  await userEvent.type(control, '  ');
  expect(form.reportValidity()).toBe(found === '');
  if (found === '') return;
  expect(report).toHaveBeenLastCalledWith(sampleMessages.required);
  await userEvent.type(control, 'a');
  expect(report).toHaveBeenLastCalledWith('');
  expect(form.reportValidity()).toBe(true);
});

test('of a group of radio buttons one speaks, and any choice puts it right', () => {
  const form = draw(
    '<input type="radio" name="r" required /><input type="radio" name="r" required />',
  );
  const [first, second] = form.querySelectorAll('input');
  if (!first || !second) throw new Error('no radio buttons');
  const [one, two] = [vi.fn(), vi.fn()];
  fieldChecks(() => sampleMessages, one)(first);
  fieldChecks(() => sampleMessages, two)(second);
  form.reportValidity();
  expect(one).toHaveBeenLastCalledWith(sampleMessages.choose);
  expect(two).not.toHaveBeenCalled();
  second.click();
  expect(one).toHaveBeenLastCalledWith('');
});

test('without messages the browser speaks for itself', () => {
  const form = draw('<input required />');
  const [input] = form.querySelectorAll('input');
  if (!input) throw new Error('no input');
  const report = vi.fn();
  fieldChecks(() => undefined, report)(input);
  const event = new Event('invalid', { cancelable: true });
  input.dispatchEvent(event);
  expect(event.defaultPrevented).toBe(false);
  expect(report).not.toHaveBeenCalled();
});

test('the words of the caller go before those of a check', async () => {
  const field = await render(TextField, { label: 'Name', status: 'invalid', error: 'Too long' });
  const input = field.getByRole('textbox', { name: 'Name' });
  await expect.element(input).toHaveAccessibleDescription('Too long');
  await field.rerender({ error: '', statusMessage: 'Taken', hint: 'Short' });
  await expect.element(input).toHaveAccessibleDescription('Short Taken');
  await field.rerender({ statusMessage: '' });
  await expect.element(input).toBeInvalid();
  await field.rerender({ status: 'valid', statusMessage: 'Free' });
  await expect.element(input).not.toHaveAttribute('aria-invalid');
  await expect.element(input).toHaveAccessibleDescription('Short Free');
});

test('a number field gives its caller the text, and a half-typed number is left alone', async () => {
  const values: unknown[] = [];
  const props = {
    label: 'Price',
    type: 'number' as const,
    get value() {
      return String(values.at(-1) ?? '');
    },
    set value(value: string) {
      values.push(value);
    },
  };
  const field = await render(TextField, props);
  const input = field.getByRole('spinbutton');
  await input.click();
  await userEvent.keyboard('1e');
  await userEvent.keyboard('2');
  expect(values).toEqual(['1', '', '1e2']);
  await expect.element(input).toHaveValue(100);
});

test('a field that takes the focus can have its text selected, in a dialog that opens later too', () => {
  const form = draw('<dialog><button>Close</button><input value="abc" /></dialog>');
  const input = form.querySelector('input');
  if (!input) throw new Error('no input');
  takesFocus(
    () => true,
    () => true,
  )(input);
  form.querySelector('dialog')?.showModal();
  expect(document.activeElement).toBe(input);
  expect([input.selectionStart, input.selectionEnd]).toEqual([0, 3]);
});

test('a text area grows line by line up to its limit', async () => {
  const field = await render(TextAreaField, { label: 'Note', rows: 1, grows: true, growTo: 3 });
  const area = field.getByRole('textbox').element();
  const heightWith = async (value: string) => {
    await field.rerender({ value });
    return [area.getBoundingClientRect().height, area.scrollHeight > area.clientHeight];
  };
  expect(await heightWith('')).toEqual([44, false]);
  expect(await heightWith('a\nb\nc')).toEqual([92, false]);
  expect(await heightWith('a\nb\nc\nd')).toEqual([92, true]);
});

test('where the browser cannot, a script sizes the text area, never below its first height', async () => {
  vi.spyOn(CSS, 'supports').mockReturnValue(false);
  const area = draw('<textarea rows="2"></textarea>').querySelector('textarea');
  if (!area) throw new Error('no text area');
  const first = area.offsetHeight;
  const { update, destroy } = autosize(area);
  const heightWith = async (value: string) => {
    area.value = value;
    update?.();
    await new Promise(requestAnimationFrame);
    return area.offsetHeight;
  };
  expect(await heightWith('a\n'.repeat(9))).toBeGreaterThan(first * 3);
  expect(area.scrollHeight).toBe(area.clientHeight);
  expect(await heightWith('a')).toBe(first);
  destroy?.();
  expect(update).toBeDefined();
});
