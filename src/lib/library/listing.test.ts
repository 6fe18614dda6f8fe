import { expect, test } from 'vitest';
import { splitNameForDisplay, stripExtension } from './fileNames.ts';
import { listUrlState } from './listUrlState.ts';
import {
  changeSelection,
  earlierAsOf,
  EMPTY_SELECTION,
  keepOrResetSelection,
  selectionPayload,
  type SelectionState,
} from './selection.ts';
import { opensInTab, viewOfProfile, viewOfUrl } from './viewChoices.ts';

test.each([
  ['report.final.pdf', 'report.final'],
  ['.env', '.env'],
  ['archive.backup2024', 'archive.backup2024'],
  ['notes.', 'notes'],
])('%s is called %s', (name, stem) => expect(stripExtension(name)).toBe(stem));

const letters = (count: number) => 'abcdefghij'.repeat(4).slice(0, count);

test.each([
  [`${letters(28)}.pdf`, letters(28), '.pdf'],
  [`${letters(29)}.pdf`, letters(15), `${letters(29).slice(15)}.pdf`],
  // A word that begins near the cut is not broken, and the space before it is kept.
  ['Renovation of the old harbour plans.pdf', 'Renovation of the old', ' harbour plans.pdf'],
  ['minutes_of_the_meeting_in_march_2031.md', 'minutes_of_the_meeting_', 'in_march_2031.md'],
  // What people see as one character stays whole.
  [`${'👩‍🚀'.repeat(30)}.png`, '👩‍🚀'.repeat(16), `${'👩‍🚀'.repeat(14)}.png`],
])('%s is cut into two parts', (name, start, end) => {
  expect(splitNameForDisplay(name)).toEqual({ start, end });
  expect(splitNameForDisplay(name, 0).end).toBe(end.slice(end.lastIndexOf('.')));
});

const list = listUrlState({
  sorts: ['recent', 'name'] as const,
  defaultSort: 'recent',
  ascending: ['name'],
  path: () => '/list',
});

test.each([
  ['', { sort: 'recent', dir: 'desc', kind: null, start: 0 }],
  ['sort=name&kind=image&start=100', { sort: 'name', dir: 'asc', kind: 'image', start: 100 }],
  ['sort=colour&order=up&kind=all&start=2500', { sort: 'recent', kind: null, start: 1950 }],
  ['order=asc&kind=model3d&start=-3', { dir: 'asc', kind: null, start: 0 }],
  ['start=abc', { start: 0 }],
  ['start=1.5', { start: 0 }],
])('the address "%s" is read', (query, state) => {
  expect(list.read(new URLSearchParams(query))).toMatchObject(state);
});

test('a change of the address begins at the first rows, and says only what is unusual', () => {
  const state = list.read(new URLSearchParams('sort=name&order=desc&start=100'));
  expect(list.href(state, { kind: 'image' })).toBe('/list?sort=name&order=desc&kind=image');
  expect(list.href(state, { sort: 'recent' })).toBe('/list');
  expect(list.href(state, { dir: 'asc', start: 50 })).toBe('/list?sort=name&start=50');
});

test('the view is that of the address, else of the profile, else of what the page began with', () => {
  const start = { profileSettings: { values: { libraryView: 'dense', libraryOpensIn: 'here' } } };
  const url = (query: string) => new URL(`https://dovrane.example/?${query}`);
  expect(viewOfUrl(url('view=grid'), { libraryView: 'list' }, start)).toBe('grid');
  expect(viewOfUrl(url('view=cards'), { libraryView: 'grid' }, start)).toBe('grid');
  expect(viewOfProfile({ libraryView: '' }, start)).toBe('dense');
  expect(viewOfProfile({}, {})).toBe('list');
  expect([opensInTab({}, start), opensInTab({}, {})]).toEqual([false, true]);
});

const whole = { filter: { folderId: null, pinnedOnly: true }, asOf: '7' };

test('of a whole list, rows are taken out; a click chooses anew', () => {
  const ticked = new Set(['a', 'c']);
  const visible = ['a', 'b', 'c'];
  expect(changeSelection('adjust', ticked, whole, visible)).toEqual({ whole, keys: new Set('b') });
  // One that was taken out stays out, also when it has left the page meanwhile.
  expect(changeSelection('adjust', ticked, whole, visible, new Set(['b', 'z'])).keys).toEqual(
    new Set(['z', 'b']),
  );
  for (const [mode, keys] of [
    ['replace', ticked],
    ['adjust', new Set<string>()],
  ] as const) {
    expect(changeSelection(mode, keys, whole, visible)).toEqual({ whole: null, keys });
  }
});

test('chosen rows stay while the list does, a whole list while its filter does', () => {
  const rows: SelectionState = { list: 'l', key: 'k', whole: null, keys: new Set('a') };
  expect(keepOrResetSelection(rows, { list: 'l', key: 'other' })).toBe(rows);
  expect(keepOrResetSelection({ ...rows, whole }, { list: 'other', key: 'k' }).whole).toBe(whole);
  const reset = { ...EMPTY_SELECTION, list: 'l', key: 'other' };
  expect(keepOrResetSelection({ ...rows, whole }, { list: 'l', key: 'other' })).toEqual(reset);
});

test('acts are sent bare ids, or the filter with its exceptions', () => {
  const ids = { artifactIds: ['art_a', 'b'], folderIds: ['f'] };
  expect(selectionPayload(ids)).toEqual({ artifactIds: ['a', 'b'], folderIds: ['f'] });
  expect(selectionPayload(ids, whole)).toEqual({
    list: { folderId: 'none', pinned: true },
    asOf: '7',
    exceptArtifactIds: ['a', 'b'],
    exceptFolderIds: ['f'],
  });
  expect(earlierAsOf('9007199254740993', '9007199254740992')).toBe('9007199254740992');
  expect(earlierAsOf('9', '10')).toBe('9');
});
