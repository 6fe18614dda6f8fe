import * as v from 'valibot';
import { filledTextOrNull, text, textOrNull, texts } from '#lib/bridge/channels/members.ts';

/** The person's accounts elsewhere, and the addresses at which they are connected. */

/** Asked for JSON it answers the connections; a person reads what happens on the other side. */
export const CONNECTIONS_PATH = '/auth/connections';
export const CONNECTORS_PATH = '/settings/connectors';
export const MICROSOFT_CONNECT_PATH = '/settings/connectors/microsoft/connect';
export const MICROSOFT_WITHDRAW_PATH = '/settings/connectors/microsoft/withdraw';

export const MICROSOFT_RECONNECT_PATH = '/auth/connections/reconnect';

/** Names the connection whose withdrawal is asked about. */
export const WITHDRAW_QUERY = 'retirer';
export const CONNECTION_RESULT_QUERY = 'connection_result';
export const CONNECTION_PROVIDER_QUERY = 'connection_provider';
/** On the page that the person came back to: "true" after they have signed in again, "false" when they did not. */
export const REAUTHORIZED_QUERY = 'reauthorized';

/** Leads through the sign-in on the other side, and back to a page of the client with `REAUTHORIZED_QUERY`. */
export const microsoftReconnectHref = (next: string) =>
  `${MICROSOFT_RECONNECT_PATH}?${new URLSearchParams({ next })}`;

/** What came of connecting an account or withdrawing it, with the tone in which it is told. */
export const CONNECTION_RESULT_CODES = {
  connected: 'neutral',
  scope_declined: 'warn',
  other_account: 'warn',
  consent_denied: 'warn',
  session_ended: 'warn',
  provider_unavailable: 'bad',
  connection_failed: 'bad',
  resource_not_allowed_by_organization: 'warn',
  account_not_of_the_organization_tenant: 'warn',
  resource_not_for_personal_accounts: 'warn',
  withdrawn: 'neutral',
  withdraw_cancelled: 'neutral',
  withdraw_failed: 'bad',
} as const satisfies Record<string, 'neutral' | 'warn' | 'bad'>;
export type ConnectionResult = keyof typeof CONNECTION_RESULT_CODES;

const connectionSchema = v.object({
  id: v.string(),
  provider: v.string(),
  /** "active", "reconsent_required" or another. */
  status: text,
  /** What it may be used for, such as "files". */
  resources: texts,
  /** The address of the account there. */
  account: filledTextOrNull,
  mailboxId: filledTextOrNull,
});
export type Connection = v.InferOutput<typeof connectionSchema>;

export const connectionsSchema = v.object({ items: v.array(connectionSchema) });
export const noConnectionsSchema = v.object({
  reason: v.fallback(v.string(), 'unavailable'),
  /** Where the person can give what is missing. */
  consentHref: textOrNull,
});
export type ConnectionItems =
  v.InferOutput<typeof connectionsSchema> | v.InferOutput<typeof noConnectionsSchema>;

/** The address of the settings that asks whether a connection is to be withdrawn, or no longer asks. */
export function withdrawHref(current: URL, connectionId: string | null): string {
  const query = new URLSearchParams(current.searchParams);
  if (connectionId === null) query.delete(WITHDRAW_QUERY);
  else query.set(WITHDRAW_QUERY, connectionId);
  return query.size === 0 ? CONNECTORS_PATH : `${CONNECTORS_PATH}?${query}`;
}

export function microsoftConnections(connections: ConnectionItems | null): Connection[] {
  const items = connections && 'items' in connections ? connections.items : [];
  return items.filter(({ provider }) => provider === 'microsoft');
}

export const microsoftAccountState = ({ status }: Pick<Connection, 'status'>) =>
  status === 'active' ? 'connected' : 'reconnect';

export interface ConnectionNotice {
  key: `connectors.microsoft.result.${ConnectionResult}`;
  tone: 'neutral' | 'warn' | 'bad';
}

/** What the way to the other side has ended with, as the address of the settings tells it. */
export function connectionNotices(query: Pick<URLSearchParams, 'get'>): ConnectionNotice[] {
  const result = query.get(CONNECTION_RESULT_QUERY);
  const provider = query.get(CONNECTION_PROVIDER_QUERY) || 'microsoft';
  if (!result || provider !== 'microsoft') return [];
  const code = isConnectionResult(result) ? result : 'connection_failed';
  return [{ key: `connectors.microsoft.result.${code}`, tone: CONNECTION_RESULT_CODES[code] }];
}

const isConnectionResult = (code: string): code is ConnectionResult =>
  Object.hasOwn(CONNECTION_RESULT_CODES, code);
