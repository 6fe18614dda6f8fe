import { afterEach, expect, test, vi } from 'vitest';
import { open } from './open.ts';
import { joinThings, type Thing } from './things.ts';

const goto = vi.hoisted(() => vi.fn());
vi.mock('$app/navigation', () => ({ goto }));

afterEach(() => {
  goto.mockReset();
  vi.unstubAllGlobals();
});

test.each<[Thing, string]>([
  [{ kind: 'project', id: 'p 1' }, '/projects/p%201'],
  [{ kind: 'agent', id: 'r1' }, '/thread/t?view=detailed&run=r1'],
])('%o opens at %s', async (thing, address) => {
  vi.stubGlobal('location', { pathname: '/thread/t', search: '?view=detailed' });
  await open(thing);
  expect(goto).toHaveBeenCalledExactlyOnceWith(address);
});

test('a thing that opens over the page leaves the page where it is, unless it cannot', async () => {
  const overPage = vi.fn().mockReturnValueOnce(true).mockReturnValueOnce(false);
  const absent = ['errorPage.siteMissingTitle', 'errorPage.siteMissingBody', 'sites'] as const;
  joinThings([['site', { href: (id) => `/sites/${id}`, open: overPage, absent }]]);
  await open({ kind: 'site', id: 's' });
  expect(goto).not.toHaveBeenCalled();
  await open({ kind: 'site', id: 's' });
  expect(goto).toHaveBeenCalledWith('/sites/s');
});
