/*
 * Checks the pure functions that read and write the view of a page in its address: the query
 * members that links keep, the tabs, and the segments. Each case builds a URL on one fixed host
 * and compares the resulting path and query as text, so the order of the members matters too.
 * `tabs` and `states` are shared by several tests and picked by index.
 */
import { expect, test } from 'vitest';
import { hrefWith, keptParams, linkBase } from './query.ts';
import { currentSegment, segmentHref, type Segment } from './segments.ts';
import { askedTab, isCurrentTab, tabHref } from './tabLinks.ts';

const at = (address: string) => new URL(`https://dovrane.example${address}`);

/**
 * The third tab has an address of its own, so its `current` flag decides whether it is open, not
 * the query.
 */
const tabs = [
  { value: 'steps', label: 'Steps' },
  { value: 'sources', label: 'Sources' },
  { value: 'site', label: 'Site', href: '/sites/1', current: true },
];
/**
 * The third segment needs two members, which brings `device` into play for the other segments as
 * well.
 */
const states: Segment[] = [
  { value: 'all', label: 'All' },
  { value: 'waiting', label: 'Waiting' },
  { value: 'here', label: 'Here', params: { state: 'device', device: 'd1' } },
];

test('what a form sent to an act of the page has left in the address is never kept', () => {
  const url = at('/threads?q=a&/archive=1&tag=x&tag=y&start=50');
  expect(keptParams(url.searchParams, ['start'])).toEqual([
    ['q', 'a'],
    ['tag', 'x'],
    ['tag', 'y'],
  ]);
  expect(linkBase(url).search).toBe('?q=a&tag=x&tag=y&start=50');
  // `linkBase` works on a copy, so the URL passed in still has the member of the form.
  expect(url.search).toContain('/archive');
});

// In the first case `q` is replaced where it stood and stays behind `kind`, while `open` in the
// last case is new and goes to the end.
test.each([
  [{ q: 'ada & co' }, ['start'], '/threads?kind=note&q=ada+%26+co'],
  [{ q: undefined }, ['start', 'kind'], '/threads'],
  [{ open: '7' }, [], '/threads?kind=note&q=old&start=40&open=7'],
])('with %j and without %j the same page is %s', (members, reset, href) => {
  const url = at('/threads?kind=note&q=old&start=40&/archive=');
  expect(hrefWith(url, members, reset)).toBe(href);
});

// The last case has a path that begins with two slashes; as a link it would name another host, so
// one of them is dropped.
test.each([
  ['/report?q=a&start=50&/save=', 1, '/report?q=a&view=sources'],
  ['/report?view=sources', 0, '/report?view=steps'],
  ['/report?view=steps&q=a', 2, '/sites/1'],
  ['//other.example/report', 1, '/other.example/report?view=sources'],
])('from %s tab %i leads to %s', (address, tab, href) => {
  const item = tabs[tab];
  expect(item && tabHref(at(address), 'view', item)).toBe(href);
});

test('the first tab is open until the address names one, a tab with an address by its own word', () => {
  expect(askedTab(at('/report'), 'view', tabs)).toBe('steps');
  expect(askedTab(at('/report?view=sources'), 'view', tabs)).toBe('sources');
  // Asked for 'sources', the first tab fails on its value, the second matches, and the third is
  // open by its flag.
  expect(tabs.map((tab) => isCurrentTab(tab, 'sources'))).toEqual([false, true, true]);
});

// For `state=device&device=d2` no segment matches both members and none is named 'device', so the
// default is shown. For `state=waiting&device=d1` the full match fails too, but the second search
// finds 'waiting' by its value alone.
test.each([
  ['', undefined, 'all'],
  ['?q=a', 'waiting', 'waiting'],
  ['?state=waiting', undefined, 'waiting'],
  ['?state=gone', undefined, 'all'],
  ['?state=device&device=d1', undefined, 'here'],
  ['?state=device&device=d2', undefined, 'all'],
  ['?state=waiting&device=d1', undefined, 'waiting'],
])('%s with the default %s shows the segment %s', (query, fallback, value) => {
  const found = currentSegment(new URLSearchParams(query), 'state', states, fallback);
  expect(found?.value).toBe(value);
});

// From the same address segment 1 overwrites `state` and removes `device`, which it does not set;
// segment 0 is the default and removes both. `start` goes in all three cases.
test.each([
  [0, '/threads?q=a'],
  [1, '/threads?q=a&state=waiting'],
  [2, '/threads?q=a&state=device&device=d1'],
])('segment %i sets what it stands for and removes what the others set', (segment, href) => {
  const item = states[segment];
  const url = at('/threads?q=a&state=device&device=d9&start=50&/archive=1');
  expect(item && segmentHref(url, 'state', states, item, ['start'])).toBe(href);
});
