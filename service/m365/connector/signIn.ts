import { createHash, randomBytes } from 'node:crypto';
import * as v from 'valibot';
import {
  MICROSOFT_RESOURCES,
  type ConnectionResult,
  type MicrosoftResource,
} from '#lib/m365/channels.ts';
import { recordKind } from '../../common/records.ts';
import { askForTokens, connectionOf, decidedBy, keepConnection } from './connections.ts';
import type { Connector } from './connector.ts';
import type { Refused } from './refusals.ts';

/** Who it is, and the right to come back without asking again. */
const ALWAYS = 'offline_access User.Read';
/** What each purpose asks for, and what it cannot do without. */
const SCOPES: Readonly<Record<MicrosoftResource, { asked: string; needed: RegExp }>> = {
  files: { asked: 'Files.ReadWrite.All Sites.Read.All', needed: /files\.readwrite/i },
  mail: { asked: 'Mail.Read Mail.Send', needed: /mail\.read.*mail\.send|mail\.send.*mail\.read/i },
  mail_write: { asked: 'Mail.ReadWrite', needed: /mail\.readwrite/i },
};
/** Whoever takes longer begins anew. */
const PATIENCE_MS = 15 * 60_000;

const signInSchema = v.object({
  /** The browser's session that left for the other side: nobody else may come back in its place. */
  session: v.string(),
  verifier: v.string(),
  redirectUri: v.string(),
  /** The page that waits for a renewed access; null for the settings. */
  next: v.nullable(v.string()),
  purpose: v.optional(v.picklist(MICROSOFT_RESOURCES), 'files'),
  at: v.number(),
});
export type SignIn = v.InferOutput<typeof signInSchema>;

const signIns = recordKind('microsoft-sign-in', signInSchema, () => []);

interface Leaving extends Pick<SignIn, 'session' | 'redirectUri' | 'next' | 'purpose'> {
  accountId: string;
  locale: string;
  /** Whose account it will be, unless they choose another. */
  email: string;
}

/** The address at which a person lets us in. */
export function consentAddress(
  connector: Connector,
  { accountId, locale, email, ...whence }: Leaving,
): string {
  const { service, server } = connector;
  const at = service.clock.now();
  for (const { id, data } of signIns.all(service, accountId)) {
    if (data.at + PATIENCE_MS < at) signIns.remove(service, accountId, id);
  }
  const state = randomBytes(24).toString('base64url');
  const verifier = randomBytes(48).toString('base64url');
  signIns.create(service, accountId, { ...whence, verifier, at }, state);
  // What is granted for one purpose would else be lost with the next one.
  const connection = connectionOf(connector, accountId)?.data;
  const purposes = new Set([...(connection?.resources ?? []), whence.purpose]);
  const scopes = [...purposes].map((purpose) => SCOPES[purpose].asked);
  const query = new URLSearchParams({
    client_id: server.clientId,
    response_type: 'code',
    redirect_uri: whence.redirectUri,
    scope: [ALWAYS, ...scopes].join(' '),
    state,
    code_challenge: createHash('sha256').update(verifier).digest('base64url'),
    code_challenge_method: 'S256',
    login_hint: connection?.account ?? email,
    ui_locales: locale,
  });
  return `${server.consentPage}?${query}`;
}

/** What the other side sends along when a person comes back. */
export interface Returned {
  state?: string | undefined;
  code?: string | undefined;
  error?: string | undefined;
  error_description?: string | undefined;
}

/** Takes the person's answer; `next` is the page that they left from. */
export async function finishSignIn(
  connector: Connector,
  accountId: string,
  session: string,
  returned: Returned,
): Promise<{ result: ConnectionResult; next: string | null; purpose?: MicrosoftResource }> {
  const { service } = connector;
  const known = signIns.find(service, accountId, returned.state ?? '');
  if (known) signIns.remove(service, accountId, known.id);
  const isOwn = known?.data.session === session;
  if (!isOwn || known.data.at + PATIENCE_MS < service.clock.now()) {
    return { result: 'session_ended', next: null };
  }
  const { data } = known;
  const result = await connect(connector, accountId, data, returned);
  return { result, next: data.next, purpose: data.purpose };
}

async function connect(
  connector: Connector,
  accountId: string,
  { verifier, redirectUri, purpose }: SignIn,
  { code, error, error_description: words = '' }: Returned,
): Promise<ConnectionResult> {
  if (code === undefined) {
    const decided = decidedBy(words);
    if (decided) return RESULTS.get(decided) ?? 'connection_failed';
    return error === 'access_denied' ? 'consent_denied' : 'provider_unavailable';
  }
  const asked = await askForTokens(connector, {
    grant_type: 'authorization_code',
    code,
    code_verifier: verifier,
    redirect_uri: redirectUri,
  });
  if (!asked.ok) return RESULTS.get(asked.reason) ?? 'connection_failed';
  const { scope, tokens } = asked;
  if (!SCOPES[purpose].needed.test(scope)) return 'scope_declined';
  const whose = await askWho(connector, asked.tokens.access);
  if (!whose) return 'provider_unavailable';
  const known = connectionOf(connector, accountId);
  // Links and files of the first account would lead nowhere: it has to be withdrawn before.
  if (known && known.data.subject !== whose.subject) return 'other_account';
  const resources = MICROSOFT_RESOURCES.filter((one) => SCOPES[one].needed.test(scope));
  keepConnection(connector, accountId, { ...whose, resources, tokens });
  return 'connected';
}

const RESULTS = new Map<Refused['reason'], ConnectionResult>([
  ['unavailable', 'provider_unavailable'],
  ['organization_forbids_service', 'resource_not_allowed_by_organization'],
  ['organization_tenant_only', 'account_not_of_the_organization_tenant'],
]);

const personSchema = v.object({
  id: v.string(),
  userPrincipalName: v.string(),
  displayName: v.fallback(v.string(), ''),
});

async function askWho({ server }: Connector, token: string) {
  try {
    const headers = { Authorization: `Bearer ${token}` };
    const answer = await server.fetch(`${server.api}/me`, { headers });
    const person = v.parse(personSchema, await answer.json());
    return { subject: person.id, account: person.userPrincipalName, name: person.displayName };
  } catch {
    return undefined;
  }
}
