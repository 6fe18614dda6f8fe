import { expect, test } from 'vitest';
import { parseNotice, shouldTell, ToldOnce } from './notificationsContract.ts';

const notice = { id: 'n1', title: 'Done' };

test.each([
  ['a path of ours', '/thread/t1', '/thread/t1'],
  ['another site', '//evil.example', null],
  ['another site, as browsers read it', '/\\evil.example', null],
  ['a relative path', 'thread/t1', null],
  ['a full address', 'https://evil.example/', null],
])('a notice may lead to %s', (_, url, kept) => {
  expect(parseNotice(JSON.stringify({ ...notice, url }))).toEqual({
    ...notice,
    topic: '',
    body: null,
    url: kept,
  });
});

test('reads only what is a notice', () => {
  for (const broken of [
    '',
    '{',
    '[]',
    'null',
    null,
    7,
    { id: 'n1', title: '' },
    { title: 'Done' },
  ]) {
    expect(parseNotice(broken)).toBeNull();
  }
  const at = '2026-05-04T10:00:00Z';
  expect(parseNotice({ ...notice, topic: 'agent.finished', body: 'Read it.', at })).toEqual({
    ...notice,
    topic: 'agent.finished',
    body: 'Read it.',
    url: null,
    at,
  });
  expect(parseNotice({ ...notice, body: '', at: 'soon' })).toEqual({
    ...notice,
    topic: '',
    body: null,
    url: null,
  });
});

test('tells what is fresh, once, and only after having joined', () => {
  const told = new ToldOnce();
  const now = Date.parse('2026-05-04T10:01:00Z');
  const fresh = { id: 'n1', at: '2026-05-04T10:00:00Z' };
  expect(shouldTell(fresh, { joined: false, now, told })).toBe(false);
  expect(shouldTell(fresh, { joined: true, now: now + 1, told })).toBe(false);
  expect(shouldTell(fresh, { joined: true, now, told })).toBe(true);
  expect(shouldTell(fresh, { joined: true, now, told })).toBe(false);
  expect(shouldTell({ id: 'n2' }, { joined: true, now, told })).toBe(true);
});

test('remembers the latest ones beyond the page, also with a store that fails', () => {
  let kept: unknown[] = [7, 'a'];
  const store = { load: () => kept, save: (ids: string[]) => void (kept = ids) };
  const told = new ToldOnce(store, 2);
  expect([told.first('a'), told.first('b'), told.first('c')]).toEqual([false, true, true]);
  expect(kept).toEqual(['b', 'c']);
  expect(new ToldOnce(store, 2).first('a')).toBe(true);

  const refuse = () => {
    throw new Error('storage is off');
  };
  const forgetful = new ToldOnce({ load: refuse, save: refuse });
  expect([forgetful.first('a'), forgetful.first('a')]).toEqual([true, false]);
});
