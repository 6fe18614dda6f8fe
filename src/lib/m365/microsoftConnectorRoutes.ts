import * as v from 'valibot';
import { filledTextOrNull, text, textOrNull, texts } from '#lib/bridge/channels/members.ts';

/** The person's accounts elsewhere, and the addresses at which they are connected. */

/** Asked for JSON it answers the connections; a person reads what happens on the other side. */
export const CONNECTIONS_PATH = '/auth/connections';
export const CONNECTORS_PATH = '/settings/connectors';
export const MICROSOFT_CONNECT_PATH = '/settings/connectors/microsoft/connect';
export const MICROSOFT_WITHDRAW_PATH = '/settings/connectors/microsoft/withdraw';

/** Lets agents use the connection, or with "false" as `MICROSOFT_GRANT_FIELD` no longer. */
export const MICROSOFT_GRANT_PATH = '/settings/connectors/microsoft/grant';
export const MICROSOFT_GRANT_FIELD = 'allow';

export const MICROSOFT_RECONNECT_PATH = '/auth/connections/reconnect';

/** Where the person allows a mailbox to send large mails, and to move some into folders. */
export const LARGE_SENDS_PATH = '/auth/connections/large-sends';
export const largeSendsHref = (mailboxId: string) =>
  `${LARGE_SENDS_PATH}?mailbox=${encodeURIComponent(mailboxId)}`;

/** What a connection may be used for. Each is asked for by itself. */
export const MICROSOFT_RESOURCES = ['files', 'mail', 'mail_write'] as const;
export type MicrosoftResource = (typeof MICROSOFT_RESOURCES)[number];

/** On a request to connect: one of `MICROSOFT_RESOURCES`. */
export const PURPOSE_QUERY = 'purpose';
export const connectHref = (purpose: MicrosoftResource) =>
  `${MICROSOFT_CONNECT_PATH}?${new URLSearchParams({ [PURPOSE_QUERY]: purpose })}`;

/** Names the connection whose withdrawal is asked about. */
export const WITHDRAW_QUERY = 'retirer';
export const CONNECTION_RESULT_QUERY = 'connection_result';
export const CONNECTION_PROVIDER_QUERY = 'connection_provider';
export const OUTLOOK_RESULT_QUERY = 'outlook';
export const GRANT_RESULT_QUERY = 'grant';
/** On the page that the person came back to: "true" after they have signed in again, "false" when they did not. */
export const REAUTHORIZED_QUERY = 'reauthorized';

/** Leads through the sign-in on the other side, and back to a page of the client with `REAUTHORIZED_QUERY`. */
export const microsoftReconnectHref = (next: string) =>
  `${MICROSOFT_RECONNECT_PATH}?${new URLSearchParams({ next })}`;

type Tones = Readonly<Record<string, 'neutral' | 'warn' | 'bad'>>;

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
} as const satisfies Tones;
export type ConnectionResult = keyof typeof CONNECTION_RESULT_CODES;

/** The same of adding its mailbox. */
export const OUTLOOK_RESULT_CODES = {
  added: 'neutral',
  unconfigured: 'neutral',
  not_lent: 'warn',
  reconnect: 'warn',
  expired: 'warn',
  denied: 'warn',
  choose_organization: 'warn',
  failed: 'bad',
} as const satisfies Tones;
export type OutlookResult = keyof typeof OUTLOOK_RESULT_CODES;

/** The same of letting agents use it. */
export const GRANT_RESULT_CODES = {
  granted: 'neutral',
  unconfigured: 'neutral',
  expired: 'warn',
  denied: 'warn',
  other_account: 'bad',
  choose_organization: 'warn',
  failed: 'bad',
} as const satisfies Tones;
export type GrantResult = keyof typeof GRANT_RESULT_CODES;

const connectionSchema = v.object({
  id: v.string(),
  provider: v.string(),
  /** "active", "reconsent_required" or another. */
  status: text,
  /** What it may be used for, such as "files". */
  resources: texts,
  /** The address of the account there. */
  account: filledTextOrNull,
  /** Its mailbox, once that was added. */
  mailboxId: filledTextOrNull,
  /** Agents may use it. */
  runs: v.fallback(v.boolean(), true),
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

export const missingResources = (
  { resources }: Pick<Connection, 'resources'>,
  wanted: readonly string[],
): string[] => wanted.filter((resource) => !resources.includes(resource));

export function microsoftAccountState(
  { status }: Pick<Connection, 'status'>,
  runs?: boolean,
): 'reconnect' | 'notForRuns' | 'connected' {
  if (status !== 'active') return 'reconnect';
  return runs === false ? 'notForRuns' : 'connected';
}

interface KnownMailbox {
  id: string;
  provider: string;
  authMethod: string;
}

/** The mailbox is still there, but the account may no longer be used for it. */
export function mailboxLacksMailGrant(
  { id, provider, authMethod }: KnownMailbox,
  connections: ConnectionItems | null,
): boolean {
  if (authMethod !== 'connection' || provider !== 'microsoft') return false;
  if (!connections || !('items' in connections)) return false;
  return !microsoftConnections(connections).some(
    ({ mailboxId, resources }) => mailboxId === id && resources.includes('mail'),
  );
}

/** What there is to do about the mailbox of a connection. */
export function mailboxConnectionAct(
  { status, mailboxId, resources }: Pick<Connection, 'status' | 'mailboxId' | 'resources'>,
  mailboxes: readonly Pick<KnownMailbox, 'id'>[],
): 'reconnect' | 'manageMailbox' | 'addMailbox' | 'noMail' {
  if (status === 'reconsent_required') return 'reconnect';
  if (mailboxes.some(({ id }) => id === mailboxId)) return 'manageMailbox';
  return resources.includes('mail') ? 'addMailbox' : 'noMail';
}

export interface ConnectionNotice {
  key:
    | `connectors.microsoft.result.${ConnectionResult}`
    | `connectors.microsoft.outlook.${OutlookResult}`
    | `connectors.microsoft.grant.${GrantResult}`;
  tone: 'neutral' | 'warn' | 'bad';
}

/** What the ways to the other side have ended with, as the address of the settings tells it. */
export function connectionNotices(query: Pick<URLSearchParams, 'get'>): ConnectionNotice[] {
  const notices: ConnectionNotice[] = [];
  const result = query.get(CONNECTION_RESULT_QUERY);
  const provider = query.get(CONNECTION_PROVIDER_QUERY) || 'microsoft';
  if (result && provider === 'microsoft') {
    const code = isConnectionResult(result) ? result : 'connection_failed';
    const tone = CONNECTION_RESULT_CODES[code];
    notices.push({ key: `connectors.microsoft.result.${code}`, tone });
  }
  const outlook = query.get(OUTLOOK_RESULT_QUERY);
  if (outlook) {
    const code = isOutlookResultCode(outlook) ? outlook : 'failed';
    notices.push({ key: `connectors.microsoft.outlook.${code}`, tone: OUTLOOK_RESULT_CODES[code] });
  }
  const grant = query.get(GRANT_RESULT_QUERY);
  if (grant) {
    const code = isGrantResult(grant) ? grant : 'failed';
    notices.push({ key: `connectors.microsoft.grant.${code}`, tone: GRANT_RESULT_CODES[code] });
  }
  return notices;
}

const isConnectionResult = (code: string): code is ConnectionResult =>
  Object.hasOwn(CONNECTION_RESULT_CODES, code);
export const isOutlookResultCode = (code: string): code is OutlookResult =>
  Object.hasOwn(OUTLOOK_RESULT_CODES, code);
const isGrantResult = (code: string): code is GrantResult =>
  Object.hasOwn(GRANT_RESULT_CODES, code);
