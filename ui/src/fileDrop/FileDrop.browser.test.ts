/*
 * Drives the file field as a user would, by choosing, dropping, removing and sending files, and
 * compares the list, the alerts and the data of the form. Files are built in memory by a small
 * helper, and drops are imitated with drag events that carry a real DataTransfer. The expected
 * sentences come from the sample labels, so a change of wording there shows here.
 */
import '../styles/index.css';
import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import FileDropGallery from './FileDrop.gallery.svelte';
import FileDrop from './FileDrop.svelte';
import { sampleLabels as labels } from './sampleLabels.ts';

/**
 * One "x" is one byte, so `size` is the file's size in bytes.
 */
const text = (name: string, size = 3) => new File(['x'.repeat(size)], name, { type: 'text/plain' });
const alerts = () =>
  page
    .getByRole('alert')
    .elements()
    .map(({ textContent }) => textContent.trim());

/**
 * The field must mark itself as dragged over before the drop follows. `dispatchEvent` returns
 * false once a handler has called `preventDefault`, without which a browser would handle the
 * dropped file itself.
 */
async function drop(zone: Element | null, ...files: File[]) {
  const dataTransfer = new DataTransfer();
  for (const file of files) dataTransfer.items.add(file);
  const event = { dataTransfer, bubbles: true, cancelable: true };
  zone?.dispatchEvent(new DragEvent('dragover', event));
  await expect.poll(() => zone?.hasAttribute('data-dragging')).toBe(true);
  const passes = zone?.dispatchEvent(new DragEvent('drop', event));
  expect(passes).toBe(false);
}

test('a form sends what is listed: what was chosen or dropped, less what was refused or removed', async () => {
  const form = document.createElement('form');
  document.body.append(form);
  const props = { label: 'Tables', labels, name: 'table', accept: 'text/*', maxSize: 1024 };
  await render(FileDrop, { target: form, props });
  const sent = () =>
    new FormData(form).getAll('table').map((file) => file instanceof File && file.name);

  const input = page.getByLabelText('Choose files', { exact: true });
  // With 2000 bytes, b.txt exceeds the limit of 1024, which the message writes as 1 KB.
  await userEvent.upload(input, [text('a.txt'), text('b.txt', 2000)]);
  expect(alerts()).toEqual(['b.txt is larger than 1 KB.']);
  await drop(form.querySelector('label'), text('c.txt'), new File(['x'], 'd.exe'));
  // Only the latest refusal is left: the complaint about b.txt has gone.
  await expect.poll(alerts).toEqual(['d.exe is of a kind that cannot be read here.']);
  expect(sent()).toEqual(['a.txt', 'c.txt']);

  await page.getByRole('button', { name: 'Remove a.txt' }).click();
  expect(alerts()).toEqual([]);
  expect(sent()).toEqual(['c.txt']);
  // The pressed button disappears with its file, so the focus has to move on to the input.
  await expect.element(input).toHaveFocus();

  form.reset();
  await expect.element(page.getByRole('list')).not.toBeInTheDocument();
  form.remove();
});

test('a field for one file keeps it when the next one is refused', async () => {
  const props = { label: 'Table', labels, accept: '.txt', multiple: false };
  const { container } = await render(FileDrop, props);
  const input = page.getByLabelText('Choose files', { exact: true });
  await userEvent.upload(input, text('a.txt'));
  await userEvent.upload(input, text('b.exe'));
  await expect.element(page.getByRole('listitem').getByText('a.txt')).toBeVisible();
  // Choosing b.exe replaces the input's own files, so the field has to put a.txt back for a form
  // to send it.
  expect(container.querySelector('input')?.files?.[0]?.name).toBe('a.txt');
  expect(alerts()).toHaveLength(1);
});

test('a required file is asked for, and the complaint ends with it', async () => {
  await render(FileDropGallery);
  const input = page.getByLabelText('Choose a file', { exact: true });
  await page.getByRole('button', { name: 'Send' }).click();
  // The complaint must be tied to the input as its description, not merely be visible on the page.
  await expect.element(input).toHaveAccessibleDescription('Make a choice.');
  await userEvent.upload(input, text('a.txt'));
  await expect.element(input).toBeValid();
  await expect.element(page.getByText('Make a choice.')).not.toBeInTheDocument();
});
