import '@dovrane/ui/styles.css';
import type { CaretController } from '@dovrane/engines/document/caret/caretController.ts';
import { documentOf } from '@dovrane/engines/document/samples/documentOf.ts';
import { beforeAll, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import DocumentEditor from '../DocumentEditor.svelte';

beforeAll(() => speak('en'));

const size = document.createElement('style');
size.textContent = '.whole { width: 900px; height: 600px }';
document.head.append(size);

const p = (text: string) => `<w:p><w:r><w:t xml:space="preserve">${text}</w:t></w:r></w:p>`;

async function open(body: string) {
  const controllers: CaretController[] = [];
  await render(DocumentEditor, {
    bytes: documentOf(body, { header: p('A cat') }),
    editable: true,
    onReady: (ready: CaretController | null) => void (ready && controllers.push(ready)),
    class: 'whole',
  });
  const field = page.getByRole('textbox', { name: 'Text of the document' });
  await expect.element(field).toBeInTheDocument();
  const element = field.element();
  if (element instanceof HTMLElement) element.focus();
  const [caret] = controllers;
  if (!caret) throw new Error('Nothing to write with');
  return caret;
}
const SECTION = '<w:sectPr><w:headerReference w:type="default" r:id="header"/></w:sectPr>';

test('a word in a header is shown there and replaced, while whoever searches goes on typing', async () => {
  const caret = await open(p('One cat').repeat(90) + SECTION);
  const header = () => caret.crdt.sectionHeaderFooterText(0, false, 0);
  await userEvent.keyboard('{Control>}h{/Control}');
  const search = page.getByRole('searchbox', { name: 'Find' });
  await search.fill('a cat');
  await expect.element(page.getByText('1 of 1')).toBeVisible();
  await expect.element(page.getByRole('textbox', { name: 'Header' })).toBeInTheDocument();
  expect(document.activeElement).toBe(search.element());
  await page.getByRole('textbox', { name: 'Replace with' }).fill('Two dogs');
  const replace = page.getByRole('button', { name: 'Replace', exact: true });
  caret.run((commands) => commands.editorSetTrack(true), false);
  await replace.click();
  await expect.element(page.getByText('1 match could not be replaced.')).toBeVisible();
  expect(header()).toBe('A cat');
  caret.run((commands) => commands.editorSetTrack(false), false);
  await replace.click();
  expect(header()).toBe('Two dogs');
  await expect.element(page.getByText('1 replacement.')).toBeVisible();
  caret.undo();
  expect(header()).toBe('A cat');
});

test('what a place does not take is said for as long as one is there', async () => {
  const table = `<w:tbl><w:tr><w:tc>${p('cell')}</w:tc></w:tr></w:tbl>`;
  const caret = await open(p('Text') + table + p(''));
  caret.run((commands) => commands.editorSetTrack(true), false);
  caret.select(1, 0, 0, { row: 0, col: 0 });
  await userEvent.keyboard('x');
  const notice = page.getByText(/^Changes in tables cannot be tracked/);
  await expect.element(notice).toBeVisible();
  caret.select(0, 0, 0);
  await expect.element(notice).not.toBeInTheDocument();
});
