import '../styles/index.css';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import DocumentIdentity from './DocumentIdentity.svelte';
import FormulaBar from './FormulaBar.svelte';

test.each([
  ['  Plans ', '{Enter}', ['Plans']],
  ['Plans', '{Tab}', ['Plans']],
  ['Plans', '{Escape}', []],
  ['   ', '{Enter}', []],
  [' Costs ', '{Enter}', []],
])('"%s" and %s rename to %j', async (text, key, names) => {
  const renamed: string[] = [];
  await render(DocumentIdentity, {
    name: 'Costs',
    label: 'Name',
    onrename: (name) => renamed.push(name),
  });
  const box = page.getByRole('textbox', { name: 'Name' });
  await box.fill(text);
  await userEvent.keyboard(key);
  expect(renamed).toEqual(names);
  await expect.element(box).toHaveValue('Costs');
  await expect.element(box).not.toHaveFocus();
});

test('a name that was begun belongs to the document it was begun for', async () => {
  const first = vi.fn();
  const second = vi.fn();
  const { rerender } = await render(DocumentIdentity, {
    name: 'Costs',
    label: 'Name',
    onrename: first,
  });
  await page.getByRole('textbox').fill('Plans');
  await rerender({ name: 'Letters', onrename: second });
  await userEvent.keyboard('{Enter}');
  expect(first).toHaveBeenCalledExactlyOnceWith('Plans');
  expect(second).not.toHaveBeenCalled();
});

test('Escape takes back what was typed since the content was last taken', async () => {
  const oncommit = vi.fn();
  const oncancel = vi.fn();
  const ongo = vi.fn();
  const labels = { bar: 'Formula', reference: 'Cell', content: 'Content' };
  await render(FormulaBar, { reference: 'B7', value: '1', labels, oncommit, oncancel, ongo });

  const content = page.getByRole('textbox', { name: 'Content' });
  await content.fill('2');
  await userEvent.keyboard('{Enter}3');
  await expect.element(content).toHaveValue('23');
  await userEvent.keyboard('{Escape}');
  await expect.element(content).toHaveValue('2');
  expect(oncommit).toHaveBeenCalledExactlyOnceWith('2');
  expect(oncancel).toHaveBeenCalledOnce();

  const reference = page.getByRole('textbox', { name: 'Cell' });
  await reference.fill(' c3 ');
  await userEvent.keyboard('{Enter}{Escape}');
  expect(ongo).toHaveBeenCalledExactlyOnceWith('c3');
  await expect.element(reference).toHaveValue('B7');
});
