import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import ConfirmDialog from './ConfirmDialog.svelte';
import Dialog from './Dialog.svelte';
import { lockModalScroll } from './modal.ts';

const { keyboard } = userEvent;
const dialog = page.getByRole('dialog');
const html = (markup: string) => createRawSnippet(() => ({ render: () => markup }));
const root = document.documentElement;

let opener: HTMLButtonElement;

beforeEach(async () => {
  await page.viewport(800, 600);
  opener = document.createElement('button');
  opener.textContent = 'Open';
  document.body.append(opener);
  opener.focus();
});
afterEach(() => opener.remove());

const about = { title: 'About', closeLabel: 'Close', children: html('<p>Words</p>') };
const pressBeside = () => page.elementLocator(document.body).click({ position: { x: 3, y: 3 } });

test.each([
  ['Escape', () => keyboard('{Escape}')],
  ['the close button', () => page.getByRole('button', { name: 'Close' }).click()],
  ['a press beside it', pressBeside],
])('%s closes a dialog, and the focus is back where it was', async (_, close) => {
  await render(Dialog, { ...about, open: true, size: 'decision' });
  await expect.element(page.getByRole('heading', { name: 'About' })).toHaveFocus();
  expect(getComputedStyle(root).overflow).toBe('hidden');

  await close();
  await expect.element(dialog).not.toBeInTheDocument();
  expect(document.activeElement).toBe(opener);
  expect(root.dataset['modalOpen']).toBeUndefined();
});

test('a press beside a form does not throw away what was typed', async () => {
  const children = html('<input aria-label="Name" autofocus>');
  await render(Dialog, { ...about, open: true, children });
  await expect.element(page.getByLabelText('Name')).toHaveFocus();
  await pressBeside();
  await expect.element(dialog).toBeVisible();
});

test('text selected beyond the edge of a dialog does not close it', async () => {
  await render(Dialog, { ...about, open: true, size: 'decision' });
  const words = page.getByText('Words').element();
  const element = dialog.element();
  words.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  element.dispatchEvent(new MouseEvent('click', { bubbles: true, clientX: 2, clientY: 2 }));
  await expect.element(dialog).toBeVisible();
});

test('a file field that is left without a choice does not close its dialog', async () => {
  await render(Dialog, { ...about, open: true, children: html('<input type="file">') });
  const field = document.querySelector('input');
  field?.dispatchEvent(new Event('cancel', { bubbles: true }));
  await expect.element(dialog).toBeVisible();
});

test('an owner that refuses keeps its dialog, however often it is asked', async () => {
  const onCancel = vi.fn();
  const words = { confirmLabel: 'Delete', cancelLabel: 'Cancel', onConfirm: () => {}, onCancel };
  const shown = await render(ConfirmDialog, { title: 'Delete it?', danger: true, ...words });
  const cancel = dialog.getByRole('button', { name: 'Cancel' }).last();
  await expect.element(cancel).toHaveFocus();

  for (let times = 1; times <= 3; times += 1) {
    await keyboard('{Escape}');
    await expect.poll(() => onCancel.mock.calls.length).toBeGreaterThanOrEqual(times);
    await expect.poll(() => dialog.element().matches(':modal')).toBe(true);
    await expect.element(cancel).toHaveFocus();
  }

  const asked = onCancel.mock.calls.length;
  await shown.unmount();
  expect(document.activeElement).toBe(opener);
  await new Promise(requestAnimationFrame);
  expect(onCancel).toHaveBeenCalledTimes(asked);
});

test('the focus goes back to the trigger of a popover that has closed in the meantime', async () => {
  opener.setAttribute('popovertarget', 'panel');
  opener.insertAdjacentHTML('afterend', '<div id="panel" popover><button>Delete</button></div>');
  const panel = document.querySelector<HTMLElement>('#panel');
  panel?.showPopover();
  panel?.querySelector('button')?.focus();
  await render(Dialog, { ...about, open: true });
  await keyboard('{Escape}');
  await expect.poll(() => document.activeElement).toBe(opener);
  panel?.remove();
});

test('the page stays still until the last of its modals has closed', () => {
  const first = lockModalScroll();
  const second = lockModalScroll();
  first();
  first();
  expect(root.dataset['modalOpen']).toBe('');
  second();
  expect(root.dataset['modalOpen']).toBeUndefined();
});

test('a deletion goes through only with the very name typed', async () => {
  const form = document.createElement('form');
  form.id = 'delete';
  const sent = vi.fn((event: SubmitEvent) => event.preventDefault());
  form.addEventListener('submit', sent);
  document.body.append(form);
  const confirmName = {
    name: 'a.b (old)',
    label: 'Type its name',
    mismatch: 'That is another name.',
    form: 'delete',
    field: 'name',
  };
  const footer = html('<button form="delete">Delete</button>');
  await render(Dialog, { ...about, open: true, footer, confirmName });
  const field = page.getByLabelText('Type its name');
  const remove = page.getByRole('button', { name: 'Delete' });

  for (const typed of ['', 'axb (old)', 'a.b (old) ']) {
    await field.fill(typed);
    await remove.click();
    await expect.element(page.getByRole('alert')).toHaveTextContent('That is another name.');
    await expect.element(field).toHaveFocus();
  }
  expect(sent).not.toHaveBeenCalled();

  await field.fill('a.b (old)');
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument();
  await remove.click();
  expect(sent).toHaveBeenCalledOnce();
  expect(new FormData(form).get('name')).toBe('a.b (old)');
  form.remove();
});
