import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { isChannelAvailable } from '#lib/bridge/channels/classes.ts';
import { failureReason, failureStatus } from '#lib/bridge/failures/failure.ts';
import type { GitCredential, SecretRecord } from '#lib/bridge/wire/secrets.ts';

/** Where secrets are kept. A refusal never holds the value that it is about. */

export type StoreOutcome = { ok: true } | { ok: false; status: number; reason: string | undefined };

export function personSecretStore(bridge: Pick<Bridge, 'invoke'>) {
  const put = (name: string, value: string, ifMatch: string | null, gitHost?: GitCredential) =>
    outcomeOf(bridge.invoke('secret:put', { name, value, ifMatch, gitHost }));
  return {
    /** Refused with status 412 when there is a secret of that name. */
    create: (name: string, value: string, gitHost?: GitCredential) =>
      put(name, value, null, gitHost),
    replace: put,
    /** Null when it cannot be read. */
    async read(name: string): Promise<SecretRecord | null> {
      try {
        return await bridge.invoke('secret:get', { name });
      } catch {
        return null;
      }
    },
  };
}

/** The secrets that a site runs with. */
export function siteSecretStore(bridge: Pick<Bridge, 'invoke'>) {
  return {
    async put(siteId: string, name: string, value: string): Promise<StoreOutcome> {
      const channel = 'site:value-put';
      if (!isChannelAvailable(channel)) return { ok: false, status: 503, reason: SITES_MISSING };
      return outcomeOf(bridge.invoke(channel, { siteId, kind: 'secret', name, value }));
    },
  };
}

/** Sites are not served here. */
export const SITES_MISSING = 'sites_not_served';

async function outcomeOf(call: Promise<unknown>): Promise<StoreOutcome> {
  try {
    await call;
    return { ok: true };
  } catch (failure) {
    return { ok: false, status: failureStatus(failure), reason: failureReason(failure) };
  }
}
