/*
 * Checks the web bridge from outside: each test calls channels on a bridge whose client talks to a
 * table of canned answers, then looks at results, requests made and events heard. bridgeOver
 * builds all of it and returns the parts, so that a test can end the session, change the answers
 * or count requests. Listeners have to be registered with told before the call whose events they
 * should hear. Live events come in through dispatchLive, as if the service had sent them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { loadRoutes } from '../access/routes.ts';
import { setWebApiClient } from '../api/appClient.ts';
import { createTokenStore } from '../api/tokenStore.ts';
import { WebApiClient } from '../api/webApiClient.ts';
import { fetchSharedRows, joinChannels, type AreaChannels } from '../channels/areaChannels.ts';
import { pageChannel } from '../channels/pageChannel.ts';
import { dispatchLive } from '../live/hub.ts';
import { checkLocalChannels } from './localChannels.ts';
import { createWebBridge } from './webBridge.ts';

/** A bridge over a service that answers these paths, and others with 404. */
function bridgeOver(answers: Record<string, unknown>) {
  const asked: string[] = [];
  const session = { signedIn: true };
  // The bridge asks this object whether someone is signed in, so a test ends the session by
  // setting session.signedIn to false.
  const tokens = { ...createTokenStore(), isSignedIn: () => session.signedIn };
  const client = new WebApiClient(
    () => '',
    tokens,
    async (path, init) => {
      asked.push(`${init?.method} ${String(path)}`);
      // The table is read at each request, so a test that deletes an entry gets 404 from then on.
      const answer = answers[String(path)];
      return answer === undefined
        ? Response.json({ status: 404 }, { status: 404 })
        : answer instanceof Response
          ? answer.clone()
          : Response.json(answer);
    },
  );
  setWebApiClient(client);
  const bridge = createWebBridge(client, tokens, 0, () => 'Europe/Paris');
  const told = (event: string) => {
    const listener = vi.fn();
    bridge.on(event, listener);
    return listener;
  };
  return { bridge, client, tokens, session, asked, told };
}

const ended = { id: 'r1', status: 'completed', producedEffects: [] };
const start = { threadId: 't1', objective: 'Count the waves.' };

beforeEach(() => localStorage.clear());

test('follows a run that a call started until its end, once', async () => {
  const { bridge, asked, told } = bridgeOver({ '/v1/runs': ended, '/v1/run/r1': ended });
  const done = told('agent:done');
  expect(await bridge.invoke('agent:start', start)).toBe('r1');
  await vi.waitFor(() => expect(done).toHaveBeenCalledOnce());
  expect(done.mock.lastCall?.[0]).toMatchObject({ runId: 'r1', outcome: { status: 'completed' } });
  // The run is read twice in all: once while the started run is followed, and once by this attach,
  // whose answer is handed to the watcher. As the end was already told, no second agent:done
  // follows.
  await bridge.invoke('agent:attach', { runId: 'r1' });
  expect(done).toHaveBeenCalledOnce();
  expect(asked.filter((request) => request === 'GET /v1/run/r1')).toHaveLength(2);
});

test('an accepted answer moves the threads, a refused one does not', async () => {
  const { bridge, told } = bridgeOver({
    '/v1/run/r1/resolve': { accepted: true },
    '/v1/run/r2/resolve': { accepted: false },
  });
  const changed = told('account:changed');
  const response = { interruptId: 'i1' };
  // The refused answer comes first, so that the check for silence is not disturbed by the event of
  // the accepted one.
  await bridge.invoke('agent:resolve', { agentId: 'r2', response });
  expect(changed).not.toHaveBeenCalled();
  await bridge.invoke('agent:resolve', { agentId: 'r1', response });
  expect(changed).toHaveBeenCalledOnce();
});

test('watches the thread whose runs are read, until it is gone', async () => {
  const answers: Record<string, unknown> = {
    '/v1/thread/t1/runs': new Response(null, { status: 429, headers: { 'retry-after': '60' } }),
  };
  const { bridge, told } = bridgeOver(answers);
  const run = told('thread:run');
  const newRun = { type: 'thread.run', threadId: 't1', runId: 'r1' } as const;

  // The thread is attached before its runs are requested, and a rate limit does not say that the
  // thread is gone. The watch therefore outlives the failed call, and the live run is told.
  await expect(bridge.invoke('thread:runs', { threadId: 't1' })).rejects.toThrow('rate_limited');
  dispatchLive(newRun);
  expect(run).toHaveBeenCalledExactlyOnceWith({ threadId: 't1', runId: 'r1' });

  // Without its entry the path answers 404, which becomes not_found, one of the kinds that detach
  // the thread. The second live event then reaches no listener, and the count stays at one.
  delete answers['/v1/thread/t1/runs'];
  await expect(bridge.invoke('thread:runs', { threadId: 't1' })).rejects.toThrow('not_found');
  dispatchLive(newRun);
  expect(run).toHaveBeenCalledOnce();
});

test('knows who is signed in, and tells when the session ends', async () => {
  const { bridge, client, tokens, session, told } = bridgeOver({
    '/v1/session': {
      user: { userId: 'u1', email: 'ada@example.org', firstName: 'Ada', lastName: '' },
      availableMemberships: [{ membershipId: 'm1', instanceName: null }],
      livePosition: '7',
    },
  });
  // The first membership in the answer becomes lastMembershipId; with m1 alone it is also the
  // whole list.
  expect(await bridge.invoke('cloud-session:status')).toMatchObject({
    signedIn: true,
    email: 'ada@example.org',
    lastMembershipId: 'm1',
    knownMembershipIds: ['m1'],
  });

  const status = told('cloud-session:status');
  // While the tokens still say signed in, a refusal is not announced, since another tab may have
  // renewed the session.
  expect(client.onSessionRefused()).toBe(false);
  expect(status).not.toHaveBeenCalled();
  session.signedIn = false;
  expect(client.onSessionRefused()).toBe(true);
  await tokens.purge();
  // One event comes from the refused session and one from the purge, which createWebBridge has
  // wrapped on this same tokens object.
  expect(status.mock.calls).toMatchObject([[{ signedIn: false }], [{ signedIn: false }]]);
  expect(await bridge.invoke('cloud-session:status')).toMatchObject({ signedIn: false });
});

test('keeps the settings of the device', async () => {
  const { bridge } = bridgeOver({});
  expect(await bridge.invoke('config:get')).toEqual({});
  await bridge.invoke('config:set', { theme: 'dark', locale: 'fr' });
  // Only the theme is given here; the locale from the call before has to survive, because a change
  // is merged into what is stored.
  await bridge.invoke('config:set', { theme: 'light' });
  expect(await bridge.invoke('config:get')).toEqual({ theme: 'light', locale: 'fr' });
  expect(await bridge.invoke('system:locale')).toBe(navigator.language);
});

test('a page that is being left sends its last words at once', async () => {
  const { bridge, asked } = bridgeOver({ '/v1/drafts/start': { etag: '1' } });
  // The bridge awaits the channel table and the routes before it sends anything. Loading them
  // beforehand leaves only promise steps between the call and the request.
  await Promise.all([loadRoutes(), fetchSharedRows()]);
  const draft = {
    text: 'Wait',
    attachments: [],
    options: { calibre: null, permMode: null, effort: null },
  };
  // Nothing awaits the call, just as a page that is going away could not.
  void bridge.invoke('draft:put', { key: 'start', draft, ifMatch: null, leaving: true });
  // Only what is held already can answer now: no file comes, and no timer fires.
  for (let step = 0; step < 100; step += 1) await Promise.resolve();
  expect(asked).toEqual(['PUT /v1/drafts/start']);
});

test('a channel that an area answers in the page gets what the bridge has', async () => {
  const { bridge, client, tokens } = bridgeOver({ '/v1/run/r1': ended });
  const toys = {
    'toy:wait': pageChannel(async ({ toyId }: { toyId: string }, tools): Promise<string> => {
      // The handler gets the very client and tokens of the bridge, and an invoke that leads back
      // into it, so one channel can use another.
      expect(tools).toMatchObject({ client, tokens });
      await tools.invoke('agent:attach', { runId: 'r1' });
      return tools.signal?.aborted ? `${toyId} was given up` : toyId;
    }),
  };
  const handlers = async () => toys;
  const channels: AreaChannels<typeof toys> = { classes: { 'toy:wait': 'both' }, handlers };
  joinChannels([channels]);
  // The signal is aborted before the call, yet the handler still runs: the bridge passes the
  // signal on and leaves it to the handler to act on it.
  const call = bridge.invoke('toy:wait', { toyId: 'bear' }, { signal: AbortSignal.abort() });
  expect(await call).toBe('bear was given up');
});

test('a channel that pages cannot know of stops the start', () => {
  // config:get is listed and passes; the other two are named in the order given. createWebBridge
  // makes the same check on its own host channels, so an unlisted one makes it throw.
  expect(() => checkLocalChannels(['config:get', 'image:dream', 'project:list'])).toThrow(
    'LOCAL_CHANNELS is out of date: image:dream, project:list',
  );
});
