import '../styles/index.css';
import { afterEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { enterDialog } from '../dialogs/openDialogs.svelte.ts';
import Toaster from './Toaster.svelte';
import { clearToasts, toast } from './toasts.svelte.ts';

const added: Element[] = [];

afterEach(() => {
  clearToasts();
  for (const element of added.splice(0)) element.remove();
});

function add(html: string): HTMLElement {
  document.body.insertAdjacentHTML('beforeend', html);
  const element = document.body.lastElementChild;
  if (!(element instanceof HTMLElement)) throw new Error('nothing was added');
  added.push(element);
  return element;
}

test('over a modal dialog a toast is announced, seen and in reach', async () => {
  await page.viewport(800, 600);
  await render(Toaster, { closeLabel: 'Dismiss' });
  const dialog = add('<dialog aria-label="Files"><button>Close</button></dialog>');
  if (!(dialog instanceof HTMLDialogElement)) throw new Error('no dialog');
  const backdrop = vi.fn();
  dialog.addEventListener('click', ({ target }) => target === dialog && backdrop());
  toast('An older one', 'info', undefined, { sticky: true });

  dialog.showModal();
  const leave = enterDialog(dialog);
  const run = vi.fn();
  toast('The file is in the bin', 'good', { label: 'Undo', run });
  const status = page.getByRole('dialog').getByRole('status');
  await expect.element(status).toHaveTextContent('The file is in the bin');

  await page.getByRole('button', { name: 'Undo' }).click();
  expect(run).toHaveBeenCalledOnce();
  expect(backdrop).not.toHaveBeenCalled();
  expect(dialog.open).toBe(true);
  await expect.element(page.getByText('The file is in the bin')).not.toBeInTheDocument();
  await expect.element(status).toHaveTextContent('');

  dialog.close();
  leave();
  dialog.remove();
  await expect.element(page.getByText('An older one')).toBeVisible();
  await page.getByRole('button', { name: 'Dismiss' }).click();
  await expect.element(page.getByText('An older one')).not.toBeInTheDocument();
});

test('a phone shows the two newest and counts the rest', async () => {
  await page.viewport(360, 640);
  await render(Toaster);
  for (const text of ['one', 'two', 'three']) toast(text);
  const shown = (text: string) => expect.element(page.getByText(text, { exact: true }));
  await shown('two').toBeVisible();
  await shown('one').not.toBeVisible();
  await shown('+1').toBeVisible();
  await page.viewport(800, 640);
  await shown('one').toBeVisible();
  await shown('+1').not.toBeVisible();
});

test('the stack stands above a bar with unsaved changes, and comes down again', async () => {
  await page.viewport(360, 640);
  await render(Toaster);
  const place = 'position: fixed; inset-inline: 0; height: 60px;';
  const bar = add(`<div data-sticky-actions data-dirty style="${place} bottom: 0"></div>`);
  add(`<div data-toast-avoid style="${place} bottom: 96px"></div>`);
  toast('Saved');
  const foot = () =>
    640 - (document.querySelector('[data-toast]')?.getBoundingClientRect().bottom ?? 0);
  await vi.waitFor(() => expect(foot()).toBeCloseTo(60 + 16));
  // Another in between makes one pile of all three.
  const between = add(`<div data-toast-avoid style="${place} bottom: 68px"></div>`);
  await vi.waitFor(() => expect(foot()).toBeCloseTo(96 + 60 + 16));
  between.remove();
  const second = add(`<div data-toast-avoid style="${place} bottom: 90px"></div>`);
  await vi.waitFor(() => expect(foot()).toBeCloseTo(96 + 60 + 16));
  second.remove();
  bar.removeAttribute('data-dirty');
  await vi.waitFor(() => expect(foot()).toBeCloseTo(16));
});

test('the focus stays in a toast while others come and go, and returns when it closes', async () => {
  await render(Toaster, { closeLabel: 'Dismiss' });
  const field = add('<input>');
  field.focus();
  toast('first', 'info', { label: 'Open', run: () => {} });
  const open = page.getByRole('button', { name: 'Open' });
  await expect.element(open).toBeVisible();
  (open.element() as HTMLElement).focus();
  toast('second');
  await expect.element(page.getByText('second').last()).toBeVisible();
  await expect.element(open).toHaveFocus();
  await userEvent.keyboard('{Enter}');
  await expect.element(open).not.toBeInTheDocument();
  await expect.element(field).toHaveFocus();
});

test('two toasters show and announce each toast once', async () => {
  await render(Toaster);
  await render(Toaster);
  toast('Saved', 'good', { label: 'Open', run: () => {} });
  await expect.element(page.getByRole('button', { name: 'Open' })).toBeVisible();
  expect(page.getByText('Saved').all()).toHaveLength(2);
});
