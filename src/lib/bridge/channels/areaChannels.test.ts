import { expect, test, vi } from 'vitest';
import { areas } from '#lib/areas.ts';
import type { Bridge } from '../access/bridge.ts';
import { handlerOf, joinChannels, rowOf, type AreaChannels } from './areaChannels.ts';
import { isChannelAvailable } from './classes.ts';
import { pageChannel } from './pageChannel.ts';
import { route } from './route.ts';

const toyRoutes = {
  'toy:get': route<{ toyId: string }, string>()({ method: 'GET', address: '/v1/toy/:toyId' }),
};
const toyHandlers = { 'toy:draw': pageChannel(async ({ toyId }: { toyId: string }) => toyId) };

/** What only the desktop serves is answered there. */
const answeredHere = areas
  .flatMap(({ channels }) => Object.entries(channels?.classes ?? {}))
  .filter(([, channelClass]) => channelClass !== 'desktop-only');

test.each(answeredHere)('%s (%s) has what answers it', async (channel, channelClass) => {
  expect(await (channelClass === 'api' ? rowOf : handlerOf)(channel)).toBeDefined();
});

test('what an area hands in is known at once, fetched once, and fetched again after a failure', async () => {
  const rows = vi.fn(async () => toyRoutes).mockRejectedValueOnce(new Error('no network'));
  const handlers = vi.fn(async () => toyHandlers);
  const toys: AreaChannels<typeof toyRoutes & typeof toyHandlers> = {
    classes: { 'toy:get': 'api', 'toy:draw': 'web-only' },
    rows,
    handlers,
  };
  joinChannels([toys]);
  expect(isChannelAvailable('toy:draw')).toBe(true);

  await expect(rowOf('toy:get')).rejects.toThrow('no network');
  expect(await Promise.all([rowOf('toy:get'), rowOf('toy:get')])).toEqual([
    toyRoutes['toy:get'],
    toyRoutes['toy:get'],
  ]);
  expect(rows).toHaveBeenCalledTimes(2);
  expect(handlers).not.toHaveBeenCalled();
});

/** Never called: the compiler reads it. */
export async function compilerFindsFaults({ invoke }: Bridge) {
  const toys: AreaChannels<typeof toyRoutes & typeof toyHandlers>[] = [
    // @ts-expect-error: a channel without its class
    { classes: { 'toy:get': 'api' } },
    // @ts-expect-error: a channel that nobody has
    { classes: { 'toy:get': 'api', 'toy:draw': 'both', 'toy:sell': 'api' } },
    // @ts-expect-error: a row makes it a call of the service
    { classes: { 'toy:get': 'both', 'toy:draw': 'both' } },
  ];
  // @ts-expect-error: a member of the payload is missing, in a row of the bridge
  await invoke('thread:messages', { limit: 2 });
  // @ts-expect-error: in a row of an area
  await invoke('secret:get', { key: 'API_KEY' });
  // @ts-expect-error: and where the page answers itself
  await invoke('profile:set', { shoeSize: 42 });
  // @ts-expect-error: what a channel answers has no such member
  return { toys, size: (await invoke('memory:settings')).size };
}
