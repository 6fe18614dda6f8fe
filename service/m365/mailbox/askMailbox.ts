import * as v from 'valibot';
import { callGraph, sitOutRest, type GraphCall } from '../connector/callGraph.ts';
import { connectionOf } from '../connector/connections.ts';
import type { Connector } from '../connector/connector.ts';
import type { Refused } from '../connector/refusals.ts';

type Answer = Awaited<ReturnType<typeof callGraph>>;

/** Asks the other side about one mailbox. */
export interface Asker {
  connector: Connector;
  accountId: string;
  /** The address of the mailbox. */
  email: string;
  ask(call: GraphCall): Promise<Answer>;
  /** The same for what has to go well, or it throws. */
  call(call: GraphCall): Promise<Extract<Answer, { ok: true }>>;
  read<Read>(call: GraphCall, schema: v.GenericSchema<unknown, Read>): Promise<Read>;
  /** Everything that a longer listing names. */
  list<Item>(path: string, item: v.GenericSchema<unknown, Item>): AsyncGenerator<Item>;
}

/** Somebody may be waiting, so a listing is not asked for without end. */
const MOST_TRIES = 3;

export function askerOf(connector: Connector, accountId: string, email: string): Asker {
  const ask: Asker['ask'] = async (call) => {
    for (let tries = 1; ; tries += 1) {
      // The person may have connected another account since.
      const { account = '' } = connectionOf(connector, accountId)?.data ?? {};
      if (account.toLowerCase() !== email.toLowerCase())
        return { ok: false, reason: 'not_connected' };
      await sitOutRest(connector, accountId);
      const answer = await callGraph(connector, accountId, { needs: 'mail', ...call });
      const isAskedAgain = call.method === undefined && tries < MOST_TRIES;
      if (answer.ok || answer.reason !== 'throttled' || !isAskedAgain) return answer;
    }
  };
  const call: Asker['call'] = async (asked) => {
    const answer = await ask(asked);
    if (!answer.ok) throw mailboxFailure(answer);
    return answer;
  };
  const read: Asker['read'] = async (asked, schema) => v.parse(schema, (await call(asked)).body);
  return {
    connector,
    accountId,
    email,
    ask,
    call,
    read,
    async *list(path, item) {
      const page = v.object({ value: v.array(item), '@odata.nextLink': v.optional(v.string()) });
      for (let next: string | undefined = path; next !== undefined;) {
        const answer: v.InferOutput<typeof page> = await read({ path: next }, page);
        yield* answer.value;
        next = answer['@odata.nextLink'];
      }
    },
  };
}

export const addressOf = (path: string, query: Readonly<Record<string, string>>) =>
  `${path}?${Object.entries(query)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&')}`;

/** Whoever follows a mailbox knows what is wrong by these codes, as mail servers and the network use them. */
const CODES = new Map<Refused['reason'], string>([
  ['reconnect', 'EAUTH'],
  ['not_connected', 'EAUTH'],
  ['reauthorize', 'EAUTH'],
  ['forbidden', 'EAUTH'],
  ['unconfigured', 'EAUTH'],
  ['organization_forbids_service', 'EAUTH'],
  ['organization_tenant_only', 'EAUTH'],
  ['throttled', 'ETIMEDOUT'],
  ['unavailable', 'ETIMEDOUT'],
]);

export const mailboxFailure = ({ reason }: Refused): Error =>
  Object.assign(new Error(`Microsoft: ${reason}.`), { code: CODES.get(reason) ?? 'EGRAPH' });
