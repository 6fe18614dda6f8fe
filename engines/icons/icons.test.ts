import { expect, test } from 'vitest';
import { iconForm } from '../deck/edit/looks/iconForm.ts';
import { insertableBlocks } from '../lessons/kinds/insertableBlocks.ts';
import { aliasedNames } from './aliases.ts';
import { BLOCK_ICONS } from './blockIcons.ts';
import { blockOutline } from './blockOutlines.ts';
import { normalizeIconName } from './iconNames.ts';
import { iconShapes } from './iconShapes.ts';
import { findOutline } from './iconsInNode.ts';
import { loadOutlines, tableNames } from './iconTables.ts';
import { ICON_PROVIDERS, outlineIn } from './outlines.ts';

test.each(ICON_PROVIDERS)('every icon that a page may name is drawn in %s', async (provider) => {
  const names = tableNames(provider);
  for (const strokeWidth of [1.25, 2, 2.25]) {
    const outlines = await loadOutlines(provider, strokeWidth);
    const undrawn = names.filter((name) => {
      const outline = outlineIn(outlines, name);
      return !outline || !iconForm(outline.body, outline.width, outline.height);
    });
    expect(undrawn, `${provider} ${strokeWidth}`).toEqual([]);
  }
  expect(
    aliasedNames.filter((name) => !findOutline(provider, name) && provider !== 'lucide'),
  ).toEqual([]);
});

test('every kind of block has its icon', () => {
  const named = [...BLOCK_ICONS, ...insertableBlocks.map(({ icon }) => icon)];
  expect(named.filter((name) => !blockOutline(name))).toEqual([]);
});

test.each([
  ['house', 'home'],
  ['fa-solid fa-house', 'home'],
  ['fas fa-house fa-lg', 'home'],
  ['  lucide:house ', 'home'],
  ['✅', 'circle-check'],
  ['✅\uFE0F', 'circle-check'],
  ['fa fa-gear', 'settings'],
  // No name among the classes, and two of them.
  ['fa-solid fa-lg', 'fa-solid fa-lg'],
  ['fa-user fa-house', 'fa-user fa-house'],
  ['rocket', 'rocket'],
  ['constructor', 'constructor'],
])('an author’s "%s" is the icon "%s"', (authored, name) => {
  expect(normalizeIconName(authored)).toBe(name);
});

test('programs find any icon of a set, in the weight of its theme', () => {
  const [light, bold] = [1.25, 2.25].map(
    (width) => findOutline('phosphor', 'fa-bolt', width)?.body,
  );
  expect(light).toMatch(/^<path fill="currentColor"/);
  expect(bold).not.toBe(light);
  expect(findOutline('fontawesome', '1')).toMatchObject({ width: 256, height: 512 });
  expect(findOutline('lucide', 'constructor')).toBeUndefined();
});

test('the shapes of an outline are paths, each painted as its group says', () => {
  const shapes = iconShapes(
    `<g fill='none' stroke="currentColor"><circle cx="12" cy="12" r="2"/><g transform="translate(1 2)">
     <rect width="4" height="2" fill="currentColor"></rect></g></g><polygon points="0,0 4,0 4,4"/>`,
  );
  expect(shapes).toEqual([
    { path: 'M10 12a2 2 0 1 1 4 0a2 2 0 1 1 -4 0z', filled: false, stroked: true },
    { path: 'M1 2h4v2h-4z', filled: true, stroked: true },
    { path: 'M0,0 4,0 4,4z', filled: true, stroked: false },
  ]);
  expect(iconForm('<circle r="0"/>', 24)).toBeUndefined();
});
