import '../styles/index.css';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { PaletteEntry } from './asker.ts';
import CommandPalette from './CommandPalette.svelte';

const { keyboard } = userEvent;
const field = page.getByRole('combobox');
const option = (name: string) => page.getByRole('option', { name });
const active = () => page.getByRole('option', { selected: true });

const labels = {
  label: 'Search',
  placeholder: 'Search',
  hint: 'Type something.',
  none: 'Nothing.',
};
const groups = [
  { id: 'act', title: 'Do' },
  { id: 'go', title: 'Go to' },
];
const run = vi.fn();
const goto = vi.fn(async () => {});

const entries: PaletteEntry[] = [
  { id: 'library', group: 'go', label: 'Library', href: '/library' },
  { id: 'thread', group: 'act', label: 'New thread', run: () => run('thread') },
  { id: 'project', group: 'act', label: 'New project', run: () => run('project') },
  { id: 'site', group: 'go', label: 'Example', href: 'https://example.org/' },
];
const matching = (query: string) =>
  entries.filter(({ label }) => label.toLowerCase().includes(query.toLowerCase()));

let opener: HTMLInputElement;

beforeEach(() => {
  opener = document.createElement('input');
  document.body.append(opener);
  opener.focus();
});
afterEach(() => {
  opener.remove();
  vi.clearAllMocks();
});

function draw(source = async (query: string) => matching(query)) {
  const kit = { page: { url: new URL(location.href) }, navigating: null, goto };
  const props = { groups, source, labels, slashKey: true };
  return render(CommandPalette, { props, context: new Map([['@dovrane/ui:kit', kit]]) });
}

test('it opens over a field, is used by keyboard alone, and gives the focus back', async () => {
  await draw();
  await keyboard('/');
  expect(opener.value).toBe('/');
  await keyboard('{Control>}k{/Control}');
  await expect.element(field).toHaveFocus();
  await expect.element(active()).toHaveTextContent('New thread');

  await keyboard('{ArrowUp}');
  await expect.element(active()).toHaveTextContent('Example');
  await keyboard('{ArrowDown}{ArrowDown}');
  await expect.element(active()).toHaveTextContent('New project');
  await expect.element(field).toHaveAttribute('aria-activedescendant', active().element().id);

  run.mockImplementation(() => expect(document.activeElement).toBe(opener));
  await keyboard('{Enter}');
  await expect.poll(() => run.mock.calls).toEqual([['project']]);
  await expect.element(field).not.toBeInTheDocument();

  opener.blur();
  await keyboard('/');
  await expect.element(field).toHaveValue('');
  await keyboard('{Control>}K{/Control}');
  await expect.element(field).not.toBeInTheDocument();
});

test('Enter before the answer runs the first entry for the whole text', async () => {
  await draw();
  await keyboard('{Control>}k{/Control}');
  await expect.element(option('New thread')).toBeVisible();
  await keyboard('proj{Enter}');
  await expect.poll(() => run.mock.calls).toEqual([['project']]);
});

test('typing on after Enter runs nothing', async () => {
  const answers = new Map<string, () => void>();
  await draw(async (query) => {
    if (query) await new Promise<void>((done) => answers.set(query, done));
    return matching(query);
  });
  await keyboard('{Control>}k{/Control}');
  await expect.element(option('New thread')).toBeVisible();
  await keyboard('new{Enter} p');
  await expect.poll(() => [...answers.keys()]).toEqual(['new', 'new p']);

  answers.get('new')?.();
  answers.get('new p')?.();
  await expect.element(option('New thread')).not.toBeInTheDocument();
  await expect.element(option('New project')).toBeVisible();
  expect(run).not.toHaveBeenCalled();
});

test('places inside open in the application, others leave it', async () => {
  await draw();
  await keyboard('{Control>}k{/Control}');
  await option('Library').click();
  await expect.poll(() => goto.mock.calls).toEqual([['/library']]);

  const left = vi.fn();
  window.navigation.addEventListener(
    'navigate',
    (event) => {
      event.preventDefault();
      left(event.destination.url);
    },
    { once: true },
  );
  await keyboard('{Control>}k{/Control}');
  await option('Example').click();
  await expect.poll(() => left.mock.calls).toEqual([['https://example.org/']]);
  expect(goto).toHaveBeenCalledOnce();
});

test('a source that fails has found nothing, and Enter does nothing', async () => {
  await draw(async (query) => {
    if (query) throw new Error('offline');
    return [];
  });
  await keyboard('{Control>}k{/Control}');
  const status = page.getByRole('dialog').getByRole('status');
  await expect.element(status).toHaveTextContent('Type something.');
  await keyboard('x');
  await expect.element(status).toHaveTextContent('Nothing.');
  await keyboard('{Enter}');
  await expect.element(field).toBeVisible();
});
