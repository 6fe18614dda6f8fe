import '../styles/index.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import CodeField from './CodeField.svelte';
import PersonPicker from './PersonPicker.svelte';
import { findCodes, samplePeople } from './sampleFinds.ts';

const { keyboard } = userEvent;
const field = page.getByRole('combobox');
const active = () => page.getByRole('option', { selected: true });
const onpick = vi.fn();

beforeEach(() => onpick.mockClear());

test('a code is picked by arrow key and Enter, but never one of an older search', async () => {
  const results = findCodes('book');
  const { rerender } = await render(CodeField, { value: 'book', results, label: 'Goods', onpick });
  await field.click();
  await expect.element(active()).toHaveTextContent('4820.20 Exercise books Paper');
  await expect.element(field).toHaveAttribute('aria-activedescendant', active().element().id);
  await keyboard('{ArrowUp}{Enter}');
  expect(onpick).toHaveBeenCalledExactlyOnceWith(results[1]);

  await rerender({ busy: true });
  await keyboard('{Enter}');
  expect(onpick).toHaveBeenCalledOnce();
  await rerender({ busy: false, results: findCodes('chalk'), none: 'Nothing' });
  await expect.element(active()).toHaveTextContent('9609.90 Chalk for writing and drawing Office');
  await rerender({ results: [] });
  await expect.element(page.getByRole('status')).toHaveTextContent('Nothing');
});

const texts = {
  label: 'Find a person',
  busyLabel: 'Searching',
  emptyLabel: (query: string) => `No ${query}`,
  initial: samplePeople,
};

test('a person is found by name; the latest search counts, and Enter waits for it', async () => {
  const answers = new Map<string, (people: typeof samplePeople) => void>();
  const search = (query: string) =>
    new Promise<typeof samplePeople>((answer) => answers.set(query, answer));
  await render(PersonPicker, { ...texts, search, onpick });
  await field.click();
  await keyboard('no');
  await expect.poll(() => answers.has('no')).toBe(true);
  await expect.element(page.getByRole('status')).toHaveTextContent('Searching');
  await keyboard('{Enter}r');
  await expect.poll(() => answers.has('nor')).toBe(true);
  answers.get('nor')?.([]);
  answers.get('no')?.(samplePeople);
  await expect.element(page.getByRole('status')).toHaveTextContent('No nor');
  expect(page.getByRole('option').elements()).toHaveLength(0);
  expect(onpick).not.toHaveBeenCalled();

  await keyboard('{Escape}');
  await expect.element(field).toHaveValue('');
  await keyboard('{ArrowDown}{Enter}');
  expect(onpick).toHaveBeenCalledExactlyOnceWith(samplePeople[0]);
});

test('the current choice is marked, and nobody can be chosen', async () => {
  const props = { ...texts, search: () => [], onpick, noneLabel: 'Nobody', currentLabel: 'Now' };
  const { rerender } = await render(PersonPicker, { ...props, value: 'noor' });
  await expect
    .element(page.getByRole('option').filter({ hasText: 'Now' }))
    .toHaveTextContent('NO Noor Agent Now');
  await page.getByRole('option', { name: 'Nobody' }).click();
  expect(onpick).toHaveBeenCalledExactlyOnceWith(null);
  await rerender({ value: null });
  await expect
    .element(page.getByRole('option').filter({ hasText: 'Now' }))
    .toHaveTextContent('Nobody Now');
});
