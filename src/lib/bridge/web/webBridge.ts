/*
 * Answers every channel call of a page that has no desktop shell. A call goes first to the small
 * host table, then to a handler that an area provides, and last to the service through the routes.
 * After a successful answer, followRunOf looks at channel and result and tells the RunWatcher
 * which run to follow. That one watcher is also the source of the events that on and once deliver,
 * including the end of a session.
 */
import { typedInvoke, type Bridge, type InvokeOptions } from '../access/bridge.ts';
import { loadRoutes } from '../access/routes.ts';
import type { TokenStore } from '../api/tokenStore.ts';
import type { WebApiClient } from '../api/webApiClient.ts';
import { handlerOf } from '../channels/areaChannels.ts';
import { failureKind } from '../failures/failure.ts';
import { openEventStream } from '../live/eventStream.ts';
import { RunWatcher } from '../runs/runWatcher.ts';
import { renewProfileSettings } from '../settings/profileSettings.ts';
import { changeDeviceConfig, readDeviceConfig } from './deviceConfig.ts';
import { checkLocalChannels } from './localChannels.ts';
import { readSession, sessionOf } from './sessionStatus.ts';

/** The failure kinds that say that a thread is no longer there for this person. */
const WITHDRAWN = new Set(['not_found', 'forbidden', 'gone']);

/** The bridge of a page without a shell: over the service, with the host's part done by the page. */
export function createWebBridge(
  client: WebApiClient,
  tokens: TokenStore,
  instanceKey: number,
  zone: () => string | null,
): Bridge {
  const apiBaseUrl = location.origin;
  // Read once, when the bridge is made: a later config:set does not change the assistant of this
  // context. Without a text there, the key is left out altogether.
  const assistantId = textAt(readDeviceConfig(), 'assistantId');
  const context = {
    zone,
    keepProfileSettings: renewProfileSettings,
    ...(assistantId && { assistantId }),
  };
  const watcher = new RunWatcher(client, apiBaseUrl, instanceKey, openEventStream);
  tellSessionEnds(client, tokens, apiBaseUrl, watcher);

  const host = new Map<string, (payload: unknown) => unknown>([
    ['cloud-session:status', () => readSession(tokens, apiBaseUrl)],
    ['config:get', readDeviceConfig],
    ['config:set', (changes) => changeDeviceConfig(asObject(changes))],
    ['system:locale', () => navigator.language],
  ]);
  checkLocalChannels([...host.keys()]);

  // A call that fails throws before followRunOf, so only answered calls are followed. Handlers
  // receive this same invoke, so the calls they make inside are followed too.
  const invoke = typedInvoke(async (channel, payload, options) => {
    const result = await answer(channel, payload, options);
    followRunOf(channel, payload, result, watcher);
    return result;
  });

  async function answer(channel: string, payload: unknown, options?: InvokeOptions) {
    const ofHost = host.get(channel);
    if (ofHost) return ofHost(payload);
    const handler = await handlerOf(channel);
    if (!handler) return answerRemotely(channel, payload);
    return handler.answer(payload ?? {}, { ...options, client, tokens, invoke });
  }

  async function answerRemotely(channel: string, payload: unknown): Promise<unknown> {
    const { invokeRoute } = await loadRoutes();
    const threadId = channel === 'thread:runs' ? textAt(payload, 'threadId') : undefined;
    // Attached before the request, so that a run which starts while the answer is under way is not
    // missed.
    if (threadId) watcher.attachThread(threadId);
    try {
      return await invokeRoute(client, context, channel, payload);
    } catch (error) {
      // Only a thread that is gone for this person is let go. After other failures, such as a rate
      // limit, the watch goes on, and the error reaches the caller either way.
      if (threadId && WITHDRAWN.has(failureKind(error))) watcher.detachThread(threadId);
      throw error;
    }
  }

  return {
    invoke,
    on: (event, callback) => watcher.on(event, callback),
    once: (event, callback) => watcher.once(event, callback),
    platform: 'web',
    // A browser does not reveal where a chosen file lies on the disk.
    getPathForFile: () => '',
  };
}

/** Announces a session that ends here, or that the service no longer knows. */
function tellSessionEnds(
  client: WebApiClient,
  tokens: TokenStore,
  apiBaseUrl: string,
  watcher: RunWatcher,
): void {
  // Taken out before it is replaced, or the new function would call itself. It is later called
  // without its object, so the token store's purge must not depend on "this".
  const purge = tokens.purge;
  tokens.purge = async (...reason) => {
    // The purge has to finish first, because sessionOf reads the tokens as they are at that
    // moment.
    await purge(...reason);
    watcher.push('cloud-session:status', sessionOf(tokens, apiBaseUrl));
  };
  client.onSessionRefused = () => {
    // Another tab may have signed in again meanwhile.
    if (tokens.isSignedIn()) return false;
    watcher.push('cloud-session:status', sessionOf(tokens, apiBaseUrl, { signedIn: false }));
    return true;
  };
}

/** Some calls start a run, or answer one: the page then follows it. */
function followRunOf(
  channel: string,
  payload: unknown,
  result: unknown,
  watcher: RunWatcher,
): void {
  switch (channel) {
    case 'agent:start':
      if (typeof result === 'string') watcher.startRun(result, { isNew: true });
      break;
    case 'agent:attach':
      // What the attach has just read goes along, so the watcher can start from it.
      watcher.startRun(textAt(payload, 'runId') ?? '', { read: result });
      break;
    case 'assistant:chat':
      watcher.startRun(textAt(result, 'data', 'dovrane', 'runId') ?? '');
      break;
    case 'agent:resolve':
      // Only a literal true counts; a refused answer, or one of another shape, moves nothing.
      if (asObject(result)['accepted'] === true) watcher.threadsMoved();
      break;
    default:
  }
}

/** The text at the end of a path through records; nothing when there is none. */
function textAt(value: unknown, ...path: string[]): string | undefined {
  // A step that leads nowhere yields an empty record, so the walk never throws: for { data: {} }
  // and the path data, dovrane, runId, the result is undefined. An empty text counts as none as
  // well.
  const found = path.reduce((record, name) => asObject(record)[name], value);
  return typeof found === 'string' && found !== '' ? found : undefined;
}

function asObject(value: unknown): Record<string, unknown> {
  // null is of type "object" too, and spreading it gives an empty record. The result is a shallow
  // copy, so changes to its own keys do not reach the value passed in.
  return typeof value === 'object' ? { ...value } : {};
}
