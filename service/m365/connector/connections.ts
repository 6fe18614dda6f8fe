import * as v from 'valibot';
import {
  MICROSOFT_RESOURCES,
  type Connection,
  type M365RefusalReason,
  type MicrosoftResource,
} from '#lib/m365/channels.ts';
import { recordKind, type Stored } from '../../common/records.ts';
import type { Service } from '../../common/service.ts';
import { connectedMailboxOf, mailboxes } from '../../mail/mailboxes.ts';
import type { Connector } from './connector.ts';
import { refusedFor, type Refused } from './refusals.ts';

const connectionSchema = v.object({
  /** Whose account it is there. */
  subject: v.string(),
  account: v.string(),
  /** How the person is called there. */
  name: v.optional(v.string(), ''),
  status: v.picklist(['active', 'reconsent_required']),
  resources: v.optional(v.array(v.picklist(MICROSOFT_RESOURCES)), ['files']),
  /** Agents may use all of it. Connections from before had no such question. */
  runs: v.optional(v.boolean(), true),
  /** The tokens, locked. */
  locked: v.string(),
});
type StoredConnection = v.InferOutput<typeof connectionSchema>;

const connections = recordKind('microsoft-connection', connectionSchema, (record, gone, before) => {
  // A new token changes nothing for anybody.
  const shown = ({ status, resources, runs }: StoredConnection) =>
    JSON.stringify([status, resources, runs]);
  const isNews = gone || !before || shown(before.data) !== shown(record.data);
  return isNews ? [{ type: 'm365.changed', data: { about: 'connection' } }] : [];
});

export function connectionOf(
  { service }: Pick<Connector, 'service'>,
  accountId: string,
): Stored<StoredConnection> | undefined {
  return connections.all(service, accountId)[0];
}

/** As the settings list it. */
export function wireConnection(
  service: Service,
  accountId: string,
  { id, data }: Stored<StoredConnection>,
): Connection {
  const { status, account, resources, runs } = data;
  const mailboxId = connectedMailboxOf(service, accountId, account)?.id ?? null;
  return { id, provider: 'microsoft', status, resources, account, mailboxId, runs };
}

export const hasResource = (
  connector: Pick<Connector, 'service'>,
  accountId: string,
  resource: MicrosoftResource,
): boolean => connectionOf(connector, accountId)?.data.resources.includes(resource) ?? false;

/** Lets agents use the connection with its mailbox, or no longer. False when there is none. */
export function grantToRuns({ service }: Connector, accountId: string, runs: boolean): boolean {
  const connection = connectionOf({ service }, accountId);
  if (!connection) return false;
  const mailbox = connectedMailboxOf(service, accountId, connection.data.account);
  service.database.transaction(() => {
    connections.change(service, accountId, connection.id, (data) => ({ ...data, runs }));
    if (!mailbox) return;
    mailboxes.change(service, accountId, mailbox.id, (data) => ({ ...data, delegated: runs }));
  });
  return true;
}

const tokensSchema = v.object({ access: v.string(), refresh: v.string(), until: v.number() });
type Tokens = v.InferOutput<typeof tokensSchema>;

interface Connected extends Pick<StoredConnection, 'subject' | 'account'> {
  name?: string;
  resources?: StoredConnection['resources'];
  tokens: Tokens;
}

/** Takes the place of what there was. */
export function keepConnection(
  { service, seal, ownDrives }: Connector,
  accountId: string,
  { tokens, name = '', resources = ['files'], ...whose }: Connected,
): void {
  const known = connectionOf({ service }, accountId);
  const locked = seal.lock(JSON.stringify(tokens));
  const runs = known?.data.runs ?? false;
  const data: StoredConnection = { ...whose, name, resources, runs, status: 'active', locked };
  ownDrives.delete(accountId);
  if (known) connections.change(service, accountId, known.id, () => data);
  else connections.create(service, accountId, data);
}

/** False when there is no such connection. */
export function withdrawConnection(connector: Connector, accountId: string, id: string): boolean {
  connector.ownDrives.delete(accountId);
  // What is known of its mails stays with the mailbox, which agents lose with it.
  if (connectionOf(connector, accountId)?.id === id) grantToRuns(connector, accountId, false);
  return connections.remove(connector.service, accountId, id).ok;
}

/** Renewed a little before it ends, so that no request comes too late. */
const EARLY_MS = 60_000;

/** With `refused`, that one is not good any more, whatever was said of its life. */
export async function accessToken(
  connector: Connector,
  accountId: string,
  refused?: string,
): Promise<{ ok: true; token: string } | Refused> {
  const { service, seal, renewals } = connector;
  const connection = connectionOf(connector, accountId);
  if (!connection) return refusedFor('not_connected');
  const tokens = v.parse(tokensSchema, JSON.parse(seal.open(connection.data.locked)));
  const isGood = tokens.until - EARLY_MS > service.clock.now() && tokens.access !== refused;
  if (isGood) return { ok: true, token: tokens.access };
  // Several pages may find out at once: a refresh token is good for one use.
  const known = renewals.get(accountId);
  if (known) {
    await known;
    return accessToken(connector, accountId);
  }
  const renewal = renew(connector, accountId, connection, tokens);
  renewals.set(accountId, renewal);
  try {
    return await renewal;
  } finally {
    renewals.delete(accountId);
  }
}

async function renew(
  connector: Connector,
  accountId: string,
  { id, data }: Stored<StoredConnection>,
  { refresh }: Tokens,
): Promise<{ ok: true; token: string } | Refused> {
  const { service, seal } = connector;
  const asked = await askForTokens(connector, {
    grant_type: 'refresh_token',
    refresh_token: refresh,
  });
  if (asked.ok) {
    const locked = seal.lock(JSON.stringify(asked.tokens));
    const renewed = (now: StoredConnection): StoredConnection => ({
      ...now,
      status: 'active',
      locked,
    });
    connections.change(service, accountId, id, renewed);
    return { ok: true, token: asked.tokens.access };
  }
  if (asked.reason === 'reconnect' && data.status === 'active') {
    const ended = (now: StoredConnection): StoredConnection => ({
      ...now,
      status: 'reconsent_required',
    });
    connections.change(service, accountId, id, ended);
  }
  return asked;
}

const answerSchema = v.object({
  access_token: v.string(),
  refresh_token: v.string(),
  expires_in: v.number(),
  scope: v.fallback(v.string(), ''),
});
const refusalSchema = v.object({
  error: v.string(),
  error_codes: v.fallback(v.array(v.number()), []),
});

/** What an organisation or an administrator has decided; every other refusal is mended by signing in. */
const DECIDED = new Map<number, M365RefusalReason>([
  [53003, 'organization_forbids_service'],
  [50105, 'organization_forbids_service'],
  [50020, 'organization_tenant_only'],
  [700016, 'unconfigured'],
]);

/** The same numbers stand in the words with which the consent page refuses. */
export const decidedBy = (words: string): M365RefusalReason | undefined =>
  DECIDED.get(Number(/AADSTS(\d+)/.exec(words)?.[1]));

export async function askForTokens(
  { server, service }: Connector,
  grant: Record<string, string>,
): Promise<{ ok: true; tokens: Tokens; scope: string } | Refused> {
  try {
    const answer = await server.fetch(server.tokenAddress, {
      method: 'POST',
      body: new URLSearchParams({ client_id: server.clientId, ...grant }),
      signal: AbortSignal.timeout(TIMEOUT_MS),
    });
    const body: unknown = await answer.json();
    const read = v.safeParse(answerSchema, body);
    if (answer.ok && read.success) {
      const { access_token: access, refresh_token: refresh, expires_in, scope } = read.output;
      const until = service.clock.now() + expires_in * 1000;
      return { ok: true, scope, tokens: { access, refresh, until } };
    }
    const refusal = v.safeParse(refusalSchema, body);
    if (!refusal.success || answer.status >= 500) return refusedFor('unavailable');
    const [decided] = refusal.output.error_codes.flatMap((code) => DECIDED.get(code) ?? []);
    return refusedFor(decided ?? 'reconnect');
  } catch {
    // No network, or no answer that can be read: it may come back.
    return refusedFor('unavailable');
  }
}

export const TIMEOUT_MS = 20_000;
