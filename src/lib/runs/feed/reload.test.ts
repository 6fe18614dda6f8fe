/*
 * Runs a real test service and checks that a thread followed live looks the same as one read from
 * storage. One feed hears events through a watcher while the run goes on; a second feed reads only
 * the stored history once the run is done. The two are compared first without the `durable` mark,
 * then in full after the first feed has read that history too. Service and signed-in person are
 * shared by both cases, and each case opens its own thread.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import { WebApiClient } from '#lib/bridge/api/webApiClient.ts';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { fetchConnector } from '#lib/bridge/live/connector.ts';
import { followEventStream } from '#lib/bridge/live/eventStream.ts';
import { RunWatcher } from '#lib/bridge/runs/runWatcher.ts';
import { signIn, startTestService, type Person } from '../../../../service/testService.ts';
import type { FeedRow } from '../feedRow.ts';
import { testContext } from '../testContext.ts';
import { ThreadFeed } from '../threadFeed.ts';

let service: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  service = await startTestService({ instant: false });
  ada = await signIn(service);
});
afterAll(() => service.stop());

it.each([
  // The run is stopped in the middle of its answer.
  {
    asked: 'Comment se forment les volcans ?',
    kinds: ['user', 'flow', 'reasoning', 'flow', 'stream', 'flow'],
  },
  { asked: 'Resume https://example.org/a', kinds: ['user', 'flow', 'reasoning', 'runerror'] },
])('shows after a reload what was followed: $asked', { timeout: 30_000 }, async (run) => {
  const { id: threadId } = (await ada.json('POST', '/v1/threads', {})) as { id: string };
  const feed = new ThreadFeed({ ...testContext, threadId });
  const watcher = watch(feed);
  const asked = { threadId, objective: run.asked, locale: 'fr' };
  const { id: runId } = (await ada.json('POST', '/v1/runs', asked)) as { id: string };
  feed.read(await historyOf(threadId));
  // The listener is set before the watcher starts, so that the end of a quick run cannot be
  // missed.
  const done = new Promise((resolve) => watcher.once('agent:done', resolve));
  watcher.startRun(runId);
  await done;
  watcher.dispose();

  // Laid out before the feed reads the final history; afterwards it would no longer show what
  // following alone had given.
  const followed = feed.layOut();
  const history = await historyOf(threadId);
  const reloaded = new ThreadFeed({ ...testContext, threadId });
  reloaded.read(history);
  expect(reloaded.layOut().map(({ kind }) => kind)).toEqual(run.kinds);
  expect(followed.map(shown)).toEqual(reloaded.layOut().map(shown));
  // With the same history read, even the `durable` marks must agree, so the rows are compared
  // without `shown`.
  feed.read(history);
  expect(feed.layOut()).toEqual(reloaded.layOut());
});

/** Everything of a row but where it comes from. */
function shown(row: FeedRow): object {
  // The mark is set to undefined rather than removed, which is enough because `toEqual` ignores
  // undefined properties.
  return 'durable' in row ? { ...row, durable: undefined } : row;
}

async function historyOf(threadId: string) {
  return {
    messages: (await ada.json('GET', `/v1/thread/${threadId}/messages`)) as ThreadMessage[],
    events: (await ada.json('GET', `/v1/thread/${threadId}/events?limit=500`)) as RunEvent[],
  };
}

function watch(feed: ThreadFeed): RunWatcher {
  // Paths are resolved against the service's address, and the cookie is added to the caller's own
  // headers, so API calls and the event stream both run as the signed-in person.
  const send: typeof fetch = (path, options) =>
    fetch(new URL(String(path), service.address), {
      ...options,
      headers: { ...Object.fromEntries(new Headers(options?.headers)), cookie: ada.cookie },
    });
  const api = new WebApiClient(() => '', createTokenStore(), send);
  const watcher = new RunWatcher(api, service.address, 0, (path, onFrame, onLost) =>
    followEventStream(
      fetchConnector(path, send, () => null),
      onFrame,
      onLost,
    ),
  );
  watcher.on('agent:event', ({ runId, event }) => {
    feed.hear(event);
    const { kind, accumulatedLength } = event.payload ?? {};
    // A missing length becomes NaN, which is never above 100. A run whose answer stays within 100
    // characters is therefore not stopped, while each later text event past that asks for the stop
    // again.
    if (kind === 'text' && Number(accumulatedLength) > 100) {
      void ada.send('POST', `/v1/run/${runId}/stop`);
    }
  });
  watcher.on('agent:done', ({ runId }) => feed.endRun(runId));
  return watcher;
}
