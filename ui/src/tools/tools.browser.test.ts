import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import FileOpLine, { type FileOpLabels } from './FileOpLine.svelte';
import ShellCommand from './ShellCommand.svelte';
import ToolCard from './ToolCard.svelte';
import ToolRun from './ToolRun.svelte';

beforeEach(() => page.viewport(800, 600));

const snippet = (text: string) => createRawSnippet(() => ({ render: () => `<p>${text}</p>` }));
const labels = { copy: 'Copy', copied: 'Copied' };
const output = { code: 'lesson.md', label: 'Output' };
const head = () => document.querySelector('summary');

test('a command is shown as it was written', async () => {
  const command = 'ls  -la \\\n  | grep "<b>"';
  const { container } = await render(ShellCommand, { command });
  expect(container.querySelector('code')?.textContent).toBe(command);
});

test('a card draws its body when somebody looks, and without labels has no outputs to fold', async () => {
  const { rerender } = await render(ToolCard, { verb: 'Ran', command: 'ls', output });
  expect(head()).toBeNull();
  await rerender({ labels });
  await expect.element(page.getByText('lesson.md')).not.toBeInTheDocument();
  await page.getByText('Ran').click();
  await expect.element(page.getByText('lesson.md')).toBeVisible();
  await page.getByText('Ran').click();
  await expect.element(page.getByText('lesson.md')).not.toBeVisible();
  await page.getByText('Ran').click();
  await rerender({ labels: undefined, output: snippet('drawn by the page') });
  await expect.element(page.getByText('drawn by the page')).toBeVisible();
});

test('a card that leaves it to the screen follows its width until the person chooses', async () => {
  const body = page.getByText('Three pages');
  await render(ToolCard, { verb: 'Searched', open: 'wide', children: snippet('Three pages') });
  await expect.element(body).toBeVisible();
  await page.viewport(400, 600);
  await expect.element(body).not.toBeVisible();
  await page.getByText('Searched').click();
  await expect.element(body).toBeVisible();
  await page.getByText('Searched').click();
  await page.viewport(800, 600);
  await expect.element(body).not.toBeVisible();
});

test('a card that opens something folds by a button of its own', async () => {
  const onopen = vi.fn();
  const opens = { label: 'Open the file', onopen };
  const card = {
    verb: 'Read',
    object: 'notes.md',
    opens,
    foldLabel: 'Fold',
    children: snippet('Text'),
  };
  const { rerender } = await render(ToolCard, card);
  await page.getByRole('button', { name: 'notes.md, Open the file' }).click();
  await page.getByRole('button', { name: 'Open the file', exact: true }).click();
  expect(onopen).toHaveBeenCalledTimes(2);
  await expect.element(page.getByText('Text')).not.toBeInTheDocument();
  await page.getByText('Fold').click({ force: true });
  await expect.element(page.getByText('Text')).toBeVisible();

  await rerender({ opens: { label: 'Open', url: 'javascript:alert(1)', onopen } });
  await expect.element(page.getByText('notes.md')).toBeVisible();
  expect(
    document.querySelectorAll('a, [data-tool-card] > div > :not(details) button'),
  ).toHaveLength(0);
});

test('what can be done with a flat card stands beside its words, and its body has all the room', async () => {
  const opens = { label: 'Open the file', onopen: () => {} };
  const card = { layout: 'flat', verb: 'Read', object: 'notes.md', foldLabel: 'Fold' } as const;
  const { container } = await render(ToolCard, { ...card, opens, children: snippet('Text') });
  const arrow = page.getByRole('button', { name: 'Open the file', exact: true }).element();
  const after = () =>
    arrow.getBoundingClientRect().left -
    page.getByText('notes.md').element().getBoundingClientRect().right;
  expect(after()).toBeLessThan(20);
  await page.getByText('Fold').click({ force: true });
  const body = page.getByText('Text').element().getBoundingClientRect();
  expect(body.right).toBeCloseTo(container.getBoundingClientRect().right);
  expect(after()).toBeLessThan(20);
});

test('an address outside the product is asked about before it opens', async () => {
  const leave = { title: 'Leave?', body: 'Elsewhere', go: 'Go', stay: 'Stay', closeLabel: 'Close' };
  const opens = { label: 'Open memory', url: 'https://example.org/memory', leave };
  await render(ToolCard, { verb: 'Read', object: 'memory', opens });
  const link = page.getByRole('link', { name: 'Open memory' });
  await expect.element(link).toHaveAttribute('rel', 'noopener noreferrer');
  await link.click();
  await expect.element(page.getByRole('dialog', { name: 'Leave?' })).toBeVisible();
});

test('what runs says what it does; in a line the moving figure follows the words', async () => {
  const card = { verb: 'Writing', object: 'a.md', meta: '4 lines', state: 'running' } as const;
  const status = page.getByRole('status');
  const follows = () =>
    page
      .getByText('Writing', { exact: true })
      .element()
      .compareDocumentPosition(status.element()) === Node.DOCUMENT_POSITION_FOLLOWING;
  const { rerender } = await render(ToolCard, card);
  await expect.element(status).toHaveTextContent('Writing a.md 4 lines');
  expect(follows()).toBe(false);
  await rerender({ layout: 'line' });
  expect(follows()).toBe(true);
});

test.each([
  [{ count: '3 steps' }, '3 steps'],
  [{ count: '3 steps', failed: '1 failed', time: '9 s' }, '3 steps, 1 failed · 9 s'],
  [{ count: '3 steps', kinds: '3 files', time: '9 s' }, '3 steps · 3 files · 9 s'],
])('a run of %o reads %j', async (texts, summary) => {
  await render(ToolRun, texts);
  expect(head()?.textContent.trim()).toBe(summary);
});

test('a lazy run draws its calls when somebody looks, and keeps them', async () => {
  const calls = page.getByText('Read a.md');
  const run = { count: '1 step', lazy: true, children: snippet('Read a.md') };
  const { unmount } = await render(ToolRun, run);
  await expect.element(calls).not.toBeInTheDocument();
  await page.getByText('1 step').click();
  await expect.element(calls).toBeVisible();
  await page.getByText('1 step').click();
  await expect.element(calls).not.toBeVisible();
  await expect.element(calls).toBeInTheDocument();
  await unmount();

  const live = snippet('Writing b.md');
  await render(ToolRun, { ...run, state: 'running', open: false, live });
  await expect.element(page.getByText('Writing b.md')).toBeVisible();
  await expect.element(calls).toBeInTheDocument();
});

const words: FileOpLabels = {
  diffChange: (path) => `Change to ${path}`,
  diff: { before: 'removed', after: 'added' },
  editOf: (number, edits) => `Edit ${number} of ${edits}`,
  seeFullDiffOf: (path) => `All changes to ${path}`,
  moreHunks: (edits) => `${edits} more edits`,
  seeFullDiff: 'All changes',
  preview: 'Beginning',
  code: labels,
  moreLines: (lines) => `${lines} more lines`,
};

test('the edits of a file open it at their line, and at the first if they know none', async () => {
  const onopen = vi.fn();
  const file = { op: 'edit', path: 'a.md', verb: 'Changed', labels: words, open: true } as const;
  const edit = { findLines: ['old'], replaceFull: 'new' };
  const { rerender } = await render(FileOpLine, {
    ...file,
    edits: [{ ...edit, startLine: 0 }],
    onopen,
  });
  await expect.element(page.getByText('Edit 1 of 1')).not.toBeInTheDocument();
  await expect.element(page.getByText('All changes')).not.toBeInTheDocument();
  await page.getByRole('button', { name: '0' }).first().click();
  expect(onopen).toHaveBeenCalledExactlyOnceWith('a.md', 1);

  const onfulldiff = vi.fn();
  await rerender({ edits: Array.from({ length: 5 }, () => edit), onfulldiff });
  await expect.element(page.getByText('Edit 3 of 5')).toBeVisible();
  await expect.element(page.getByText('2 more edits')).toBeVisible();
  await page.getByRole('button', { name: 'All changes to a.md' }).first().click();
  await page.getByRole('button', { name: 'All changes', exact: true }).click();
  expect(onfulldiff).toHaveBeenCalledTimes(2);
});
