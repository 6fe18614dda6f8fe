import type { Context, Hono } from 'hono';
import { m365SiteHref, MICROSOFT_FILE_PATH, oneDriveHref } from '#lib/core/routes/library.ts';
import {
  CONNECTION_PROVIDER_QUERY,
  CONNECTION_RESULT_QUERY,
  CONNECTIONS_PATH,
  CONNECTORS_PATH,
  GRANT_RESULT_QUERY,
  LARGE_SENDS_PATH,
  MICROSOFT_CONNECT_PATH,
  MICROSOFT_GRANT_FIELD,
  MICROSOFT_GRANT_PATH,
  MICROSOFT_RECONNECT_PATH,
  MICROSOFT_RESOURCES,
  MICROSOFT_WITHDRAW_PATH,
  OUTLOOK_RESULT_QUERY,
  PURPOSE_QUERY,
  REAUTHORIZED_QUERY,
  type ConnectionResult,
  type GrantResult,
  type MicrosoftResource,
  type OutlookResult,
} from '#lib/m365/channels.ts';
import { hashToken, type Account } from '../../common/accounts.ts';
import { readForm, refuseLarge } from '../../common/body.ts';
import { problem, refuse } from '../../common/refusal.ts';
import type { Env } from '../../common/service.ts';
import { sessionToken } from '../../common/session.ts';
import { nextAddress } from '../../session/signIn.ts';
import { connectedMailboxOf } from '../../mail/mailboxes.ts';
import { connectionOf, grantToRuns, wireConnection, withdrawConnection } from './connections.ts';
import type { Connector } from './connector.ts';
import { findItem, ownDrive } from './listFiles.ts';
import { listLibraries } from './sites.ts';
import { consentAddress, finishSignIn } from './signIn.ts';

const CALLBACK = `${CONNECTIONS_PATH}/callback`;

interface Visitor {
  account: Account;
  session: string;
}

/** How a person connects their Microsoft account, looks after it and withdraws it. */
export function serveConnections(app: Hono<Env>, connector: Connector): void {
  const visitorOf = (c: Context): Visitor | undefined => {
    const token = sessionToken(c);
    const account = token === undefined ? undefined : connector.service.accounts.ofToken(token);
    return token !== undefined && account ? { account, session: hashToken(token) } : undefined;
  };
  const leave = (
    c: Context,
    { account, session }: Visitor,
    next: string | null,
    purpose: MicrosoftResource = 'files',
  ) => {
    const redirectUri = new URL(CALLBACK, c.req.url).href;
    const { id: accountId, email, locale } = account;
    const whence = { accountId, email, locale, session, redirectUri, next, purpose };
    return c.redirect(consentAddress(connector, whence), 303);
  };

  app.get(CONNECTIONS_PATH, (c) => {
    const visitor = visitorOf(c);
    const connection = visitor && connectionOf(connector, visitor.account.id);
    if (c.req.header('Accept')?.includes('text/html')) {
      const whose = connection?.data.account ?? visitor?.account.email ?? '';
      const query = new URLSearchParams({ login_hint: whose });
      return c.redirect(`${connector.server.accountPage}?${query}`, 303);
    }
    if (!visitor) return problem(c, refuse(401, 'Sign in first.', { reason: 'signed_out' }));
    const { service } = connector;
    const items = connection ? [wireConnection(service, visitor.account.id, connection)] : [];
    return c.json({ items });
  });

  app.get(MICROSOFT_FILE_PATH, async (c) => {
    const { item = '', site = null } = c.req.query();
    const accountId = visitorOf(c)?.account.id ?? '';
    const address = await addressOfFile(connector, accountId, item, site);
    // Where it should lie, the person reads why it does not open.
    return c.redirect(address ?? (site === null ? oneDriveHref() : m365SiteHref(site)), 303);
  });

  app.post(MICROSOFT_CONNECT_PATH, (c) => {
    const visitor = visitorOf(c);
    if (!visitor) return c.redirect(resultAddress('session_ended'), 303);
    const purpose = MICROSOFT_RESOURCES.find((known) => known === c.req.query(PURPOSE_QUERY));
    const isAdded = purpose === 'mail' && followMailbox(connector, visitor.account.id);
    return isAdded ? c.redirect(outlookAddress('added'), 303) : leave(c, visitor, null, purpose);
  });
  app.get(LARGE_SENDS_PATH, (c) => {
    const visitor = visitorOf(c);
    if (!visitor) return c.redirect(resultAddress('session_ended'), 303);
    const { id: accountId } = visitor.account;
    const { account = '' } = connectionOf(connector, accountId)?.data ?? {};
    const mailbox = connectedMailboxOf(connector.service, accountId, account);
    if (!mailbox || mailbox.id !== c.req.query('mailbox')) {
      return c.redirect(resultAddress('connection_failed'), 303);
    }
    return leave(c, visitor, pageBefore(c), 'mail_write');
  });
  app.post(MICROSOFT_GRANT_PATH, async (c) => {
    const form = await readForm(c.req.raw);
    if (!form) return refuseLarge(c);
    const visitor = visitorOf(c);
    if (!visitor) return c.redirect(grantAddress('expired'), 303);
    const runs = form[MICROSOFT_GRANT_FIELD] !== 'false';
    if (!grantToRuns(connector, visitor.account.id, runs)) {
      return c.redirect(grantAddress('failed'), 303);
    }
    return c.redirect(runs ? grantAddress('granted') : CONNECTORS_PATH, 303);
  });
  app.get(MICROSOFT_RECONNECT_PATH, (c) => {
    const visitor = visitorOf(c);
    const next = nextAddress(c.req.query('next'));
    return visitor ? leave(c, visitor, next) : c.redirect(next, 303);
  });

  app.get(CALLBACK, async (c) => {
    const visitor = visitorOf(c);
    if (!visitor) return c.redirect(resultAddress('session_ended'), 303);
    const { account, session } = visitor;
    const { result, next, purpose } = await finishSignIn(
      connector,
      account.id,
      session,
      c.req.query(),
    );
    const { account: email = '' } = connectionOf(connector, account.id)?.data ?? {};
    const hasMailbox = connectedMailboxOf(connector.service, account.id, email) !== undefined;
    // Who has signed in again need not wait until somebody tries to read the mailbox.
    if (result === 'connected' && (purpose === 'mail' || hasMailbox)) {
      followMailbox(connector, account.id);
    }
    if (next !== null) return c.redirect(renewedAddress(next, result), 303);
    const outlook = purpose === 'mail' ? OUTLOOK_RESULTS.get(result) : undefined;
    return c.redirect(outlook ? outlookAddress(outlook) : resultAddress(result), 303);
  });

  app.post(MICROSOFT_WITHDRAW_PATH, async (c) => {
    const form = await readForm(c.req.raw);
    if (!form) return refuseLarge(c);
    const visitor = visitorOf(c);
    const { id = '' } = form;
    const gone = visitor && withdrawConnection(connector, visitor.account.id, id);
    return c.redirect(resultAddress(gone ? 'withdrawn' : 'withdraw_failed'), 303);
  });
}

/** Has the mailbox of the connected account read from now on. False where the account may not be used for that. */
function followMailbox(connector: Connector, accountId: string): boolean {
  const connection = connectionOf(connector, accountId)?.data;
  if (connection?.status !== 'active' || !connection.resources.includes('mail')) return false;
  for (const area of connector.service.handedIn) {
    area.followsMailbox?.(accountId, {
      provider: 'microsoft',
      label: 'Outlook',
      email: connection.account,
      displayName: connection.name,
      // Whoever let agents use the files has not spoken of mails.
      delegated: false,
    });
  }
  return true;
}

/** Where the person was when they followed a link; null for the settings, which say themselves what came of it. */
function pageBefore(c: Context): string | null {
  const from = c.req.header('Referer') ?? '';
  const page = URL.canParse(from) ? new URL(from) : undefined;
  if (!page || page.pathname === CONNECTORS_PATH) return null;
  return nextAddress(page.pathname + page.search);
}

async function addressOfFile(
  connector: Connector,
  accountId: string,
  itemId: string,
  siteId: string | null,
): Promise<string | undefined> {
  const place =
    siteId === null
      ? await ownDrive(connector, accountId)
      : await listLibraries(connector, accountId, siteId);
  if (!place.ok) return undefined;
  for (const { driveId } of 'items' in place ? place.items : [place]) {
    const found = await findItem(connector, accountId, driveId, itemId);
    if (found.ok) return found.item.webUrl;
  }
  return undefined;
}

const resultAddress = (result: ConnectionResult) =>
  `${CONNECTORS_PATH}?${new URLSearchParams({
    [CONNECTION_RESULT_QUERY]: result,
    [CONNECTION_PROVIDER_QUERY]: 'microsoft',
  })}`;

const OUTLOOK_RESULTS = new Map<ConnectionResult, OutlookResult>([
  ['connected', 'added'],
  ['scope_declined', 'not_lent'],
  ['consent_denied', 'denied'],
]);
const outlookAddress = (result: OutlookResult) =>
  `${CONNECTORS_PATH}?${OUTLOOK_RESULT_QUERY}=${result}`;
const grantAddress = (result: GrantResult) => `${CONNECTORS_PATH}?${GRANT_RESULT_QUERY}=${result}`;

/** The page that waited, with whether its files can be read again. */
function renewedAddress(next: string, result: ConnectionResult): string {
  const page = new URL(next, 'http://service');
  page.searchParams.set(REAUTHORIZED_QUERY, String(result === 'connected'));
  return page.pathname + page.search;
}
