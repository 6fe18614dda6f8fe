import type { XapiLaunch } from './xapiLaunch.ts';

export interface CourseLaunch extends Required<XapiLaunch> {
  /** Where the page gets its token, once. */
  fetch: string;
}

/** Who learns waits no longer for a store that does not answer. */
const PATIENCE = 15_000;
/** Browsers carry so much to its end when a page closes. */
const AFTER_CLOSING = 60_000;

export type RecordStore = ReturnType<typeof recordStore>;

/** What one launch asks of its record store. */
export function recordStore(launch: CourseLaunch, token: string) {
  const { endpoint, actor, registration, activityId } = launch;
  const agent = JSON.stringify(actor);
  const ask = (resource: string, query: Record<string, string>, init: RequestInit, type: string) =>
    fetch(`${endpoint.replace(/\/$/, '')}/${resource}?${new URLSearchParams(query)}`, {
      ...init,
      headers: {
        Authorization: `Basic ${token}`,
        'X-Experience-API-Version': '1.0.3',
        ...(init.body && { 'Content-Type': type }),
      },
    });
  const read = async (resource: string, query: Record<string, string>): Promise<string> => {
    const signal = AbortSignal.timeout(PATIENCE);
    const answer = await ask(resource, query, { signal }, '');
    if (answer.status === 404) return '';
    if (!answer.ok) throw new Error(`The record store answers ${answer.status}`);
    return answer.text();
  };
  const placeOf = (stateId: string) => ({ activityId, agent, registration, stateId });
  return {
    /** "" when nothing is kept there. */
    readState: (stateId: string) => read('activities/state', placeOf(stateId)),
    readPreferences: () => read('agents/profile', { agent, profileId: 'cmi5LearnerPreferences' }),
    writeState(stateId: string, body: string, signal: AbortSignal): Promise<Response> {
      const init = { method: 'PUT', body, keepalive: true, signal };
      return ask('activities/state', placeOf(stateId), init, 'text/plain');
    },
    tell(statements: readonly object[]): Promise<Response> {
      const body = JSON.stringify(statements);
      const keepalive = body.length < AFTER_CLOSING;
      const signal = AbortSignal.timeout(PATIENCE);
      return ask('statements', {}, { method: 'POST', body, keepalive, signal }, 'application/json');
    },
  };
}
