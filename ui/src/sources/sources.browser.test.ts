import '../styles/index.css';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import ArtifactChip from './ArtifactChip.svelte';
import ReadCard from './ReadCard.svelte';
import { pageLabels, pages } from './sampleLabels.ts';
import SourceList from './SourceList.svelte';

const hostile = 'java\nscript:alert(1)';

test.each([
  { state: 'ready', download: '/a.pdf', names: ['Tides Ready · PDF', 'Keep'] },
  { state: 'ready', download: hostile, names: ['Tides Ready · PDF'] },
  { state: 'failed', download: '/a.pdf', names: ['Tides Ready · PDF'] },
])('an artefact that is $state and kept at $download offers $names', async (given) => {
  const { container } = await render(ArtifactChip, {
    title: 'Tides',
    kind: 'pdf',
    kindLabel: 'PDF',
    stateLabel: 'Ready',
    href: '/a',
    state: given.state,
    download: { href: given.download, label: 'Keep' },
  });
  const names = page.getByRole('link').elements().map(nameOf);
  expect(names).toEqual(given.names);
  expect(container.querySelector('[data-artifact-acts]') !== null).toBe(given.names.length > 1);
});

const nameOf = (link: Element) =>
  link.getAttribute('aria-label') ?? link.textContent?.replace(/\s+/g, ' ').trim();

const items = [
  { href: 'https://harbour.example/tides', source: 'Tides', where: 'Table 2' },
  { href: 'https://pilots.example/', source: 'Notes' },
  { href: hostile, source: 'Trap' },
];

test('one site at a time shows its pages; a second click folds it', async () => {
  const bySite = { pages: (count: number) => `${count} pages` };
  await render(SourceList, { items, label: 'Sites', bySite, open: 'pilots.example' });
  const site = (host: string) => page.getByRole('button', { name: `${host} 1 pages` });
  const links = () => page.getByRole('link').elements().map(nameOf);
  expect(links()).toEqual(['pilots.example']);
  await site('harbour.example').click();
  expect(links()).toEqual(['Table 2']);
  await expect.element(site('pilots.example')).toHaveAttribute('aria-expanded', 'false');
  await site('harbour.example').click();
  expect(links()).toEqual([]);
});

test('a source with an address that must not be followed is named and leads nowhere', async () => {
  const { rerender } = await render(SourceList, { items, label: 'Sources' });
  await expect.element(page.getByText('Trap')).toBeVisible();
  expect(page.getByRole('link').elements()).toHaveLength(2);
  await rerender({ cited: { asked: 'asked' }, bySite: { pages: String } });
  await expect.element(page.getByRole('list', { name: 'Sources' })).toBeVisible();
  expect(page.getByRole('link').elements()).toHaveLength(2);
});

test('a long list of pages unfolds and folds again', async () => {
  await render(ReadCard, { title: 'Reading', pages, labels: pageLabels });
  const rows = () => page.getByRole('listitem').elements().length;
  expect(rows()).toBe(4);
  await page.getByRole('button', { name: 'Show 2 more' }).click();
  expect(rows()).toBe(6);
  await page.getByRole('button', { name: 'Show fewer' }).click();
  expect(rows()).toBe(4);
});
