import { expect, test } from 'vitest';
import { movedAddress } from './address.ts';
import { patientHref, patientLetterHref } from './care.ts';
import { listQueryString, type ListQuery } from './listQuery.ts';
import { sitePartHref, sitePartOfPath } from './sites.ts';
import {
  lineFromQuery,
  startHref,
  threadDetailsHref,
  threadFileHref,
  threadHref,
  threadIdOf,
  threadSiteHref,
  threadSubRouteOf,
} from './threads.ts';

const at = (path: string) => new URL(path, 'https://dovrane.example');

test('ids cannot change the address that they stand in', () => {
  expect(threadHref('a b/c')).toBe('/thread/a%20b%2Fc');
  expect(threadIdOf(at('/thread/a%20b%2Fc/live/1'))).toBe('a b/c');
  expect(threadIdOf(at('/threads'))).toBeNull();
  expect(threadIdOf(at('/thread/100%'))).toBe('100%');
});

test.each([
  ['/thread/t1/unreal/licence/', { kind: 'unreal', sessionId: null }],
  ['/thread/t1/unreal/s%201', { kind: 'unreal', sessionId: 's 1' }],
  ['/thread/t1/live/l1', { kind: 'live', liveId: 'l1' }],
  [threadSiteHref('t1', 's 1', 'p'), { kind: 'site', siteId: 's 1', publicId: 'p' }],
  ['/thread/t1/site/s1', null],
  ['/thread/t1/live/l1/more', null],
  ['/thread/t1', null],
])('%s shows %o beside the conversation', (path, route) => {
  expect(threadSubRouteOf(at(path))).toEqual(route);
});

test('a file of a thread takes the place of the panel that is open', () => {
  const file = (current: string, line?: number) =>
    threadFileHref(at(current), 't1', 'out/a b#1.md', line);
  expect(file('/thread/t1/live/l1?view=detailed&run=r1&line=3')).toBe(
    '/thread/t1/file/out/a%20b%231.md?view=detailed',
  );
  expect(file('/library?q=x', 7)).toBe('/thread/t1/file/out/a%20b%231.md?line=7');
  expect(lineFromQuery(at(file('/', 7)).searchParams)).toBe(7);
  expect(lineFromQuery(new URLSearchParams('line=0'))).toBeUndefined();
});

test('the details of a thread take the place of what stands beside it, and leave it as it was', () => {
  const current = at('/thread/t1/agent/a1?view=detailed&run=r1&run-events=9&q=x');
  expect(threadDetailsHref('t1', true, current)).toBe('/thread/t1?view=detailed&details');
  expect(threadDetailsHref('t1', false, at('/thread/t1?details&work=1&start=50'))).toBe(
    '/thread/t1',
  );
});

test.each<[ListQuery, string]>([
  [{}, ''],
  [{ sort: 'recent', order: 'desc' }, '?sort=recent'],
  [{ sort: 'name', order: 'desc' }, '?order=desc'],
  [{ order: 'asc', q: 'a&b', details: 'x' }, '?q=a%26b&details=x'],
])('the list %o is written "%s"', (query, text) => {
  expect(listQueryString(query)).toBe(text);
});

test('what an address says by itself is not written into it', () => {
  expect(startHref(null)).toBe('/');
  expect(startHref('p1', { prompt: 'Hi?', microsoft: ['a', 'b'] })).toBe(
    '/?project=p1&prompt=Hi%3F&microsoft=a&microsoft=b',
  );
  expect(patientHref('p 1', 'treatment')).toBe('/patients/p%201');
  expect(patientHref('1', 'letters')).toBe('/patients/1?tab=letters');
  expect(patientLetterHref('1', 'l')).toBe('/patients/1?tab=letters&letter=l');
});

test('the tab of a site is read from the addresses that lead to it', () => {
  expect(sitePartHref('1', 'overview', '7')).toBe('/sites/1?fil=7');
  expect(sitePartOfPath('/sites/1', '1')).toBe('overview');
  expect(sitePartOfPath(`${sitePartHref('1', 'domains')}/add`, '1')).toBe('domains');
  expect(sitePartOfPath('/sites/12/data', '1')).toBeNull();
});

test('a page that moved takes its query along', () => {
  expect(movedAddress('/settings/secrets', at('/secrets?tab=2'))).toBe('/settings/secrets?tab=2');
  expect(() => movedAddress('/a?b', at('/'))).toThrow(
    "a moved address's target is a bare path: /a?b",
  );
});
