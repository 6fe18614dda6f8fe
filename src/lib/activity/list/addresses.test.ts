import { expect, test } from 'vitest';
import { activityItem } from '../records.ts';
import * as v from 'valibot';
import { ACTIVITY_TABS, itemInTab } from './activityTabs.ts';
import {
  activityListLimit,
  activityListPath,
  activityTabOf,
  closeItemHref,
  moreItemsHref,
  openItemHref,
} from './addresses.ts';
import { listWidthCookie, listWidthFromCookies } from './listWidth.ts';

const at = (query: string) => new URL(`https://dovrane.example/activity${query}`);

test.each([
  ['', 50],
  ['?limit=50', 50],
  ['?limit=51', 100],
  ['?limit=1000', 200],
  ['?limit=-3', 50],
  ['?limit=abc', 50],
])('the address "%s" lists %i items', (query, limit) => {
  expect(activityListLimit(at(query))).toBe(limit);
});

test('the address says what is listed and what is open', () => {
  expect(activityListPath('active')).toBe('/activity');
  expect(activityListPath('archive', 'mail')).toBe('/activity/archived?filter=mail');
  expect(activityListPath('trash', 'assigned')).toBe('/activity/trash');
  expect(activityTabOf(at('?filter=team')).id).toBe('all');
  expect(moreItemsHref(at('?filter=mail'), 20)).toBe('/activity?filter=mail&limit=100');
  expect(moreItemsHref(at('?limit=150'), 180)).toBe('/activity?limit=200');
  const open = at('?unread=&open=a&schedule=friday');
  expect(openItemHref(open, 'b')).toBe('/activity?unread=&open=b');
  expect(closeItemHref(open)).toBe('/activity?unread=');
});

test('a tab holds its kinds, and what the person was given', () => {
  const tabsWith = (wire: object) => {
    const item = v.parse(activityItem, wire);
    return ACTIVITY_TABS.filter((tab) => itemInTab(tab, item)).map(({ id }) => id);
  };
  expect(tabsWith({ kind: 'team', assignee: { id: 'noor' } })).toEqual(['all', 'revision']);
  expect(tabsWith({ kind: 'routine', assignee: { id: 'ada', self: true } })).toEqual([
    'all',
    'assigned',
  ]);
});

test.each([
  ['287px', null],
  ['288px', '288px'],
  ['544px', '544px'],
  ['545px', null],
  ['1000px', null],
  ['24rem', null],
])('a list as wide as %s is remembered: %s', (width, kept) => {
  const cookie =
    listWidthCookie(width)?.split('; ')[0] ?? `__Host-dovrane_activity_list_w=${width}`;
  expect(listWidthFromCookies(`theme=dark; ${cookie}`)).toBe(kept);
});
