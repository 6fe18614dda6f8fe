import { typedInvoke, type Bridge } from '#lib/bridge/access/bridge.ts';
import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import { WebApiClient } from '#lib/bridge/api/webApiClient.ts';
import { invokeRoute } from '#lib/bridge/channels/invokeRoute.ts';
import { fetchConnector } from '#lib/bridge/live/connector.ts';
import { followEventStream } from '#lib/bridge/live/eventStream.ts';
import { RunWatcher } from '#lib/bridge/runs/runWatcher.ts';

/** A bridge from a test to a running service, in the name of a signed-in person. */
export function testBridge(address: string, cookie: string): Bridge {
  const send: typeof fetch = (path, options) =>
    fetch(new URL(String(path), address), {
      ...options,
      headers: { ...Object.fromEntries(new Headers(options?.headers)), cookie },
    });
  const client = new WebApiClient(() => '', createTokenStore(), send);
  const watcher = new RunWatcher(client, address, 0, (path, onFrame, onLost) =>
    followEventStream(
      fetchConnector(path, send, () => null),
      onFrame,
      onLost,
    ),
  );
  return {
    invoke: typedInvoke(async (channel, payload) => {
      const result = await invokeRoute(client, { zone: () => null }, channel, payload);
      if (channel === 'agent:start' && typeof result === 'string') watcher.startRun(result);
      return result;
    }),
    on: (event, callback) => watcher.on(event, callback),
    once: (event, callback) => watcher.once(event, callback),
    platform: 'web',
    getPathForFile: () => '',
  };
}
