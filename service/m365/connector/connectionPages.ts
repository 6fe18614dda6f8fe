import type { Context, Hono } from 'hono';
import { m365SiteHref, MICROSOFT_FILE_PATH, oneDriveHref } from '#lib/core/routes/library.ts';
import {
  CONNECTION_PROVIDER_QUERY,
  CONNECTION_RESULT_QUERY,
  CONNECTIONS_PATH,
  CONNECTORS_PATH,
  MICROSOFT_CONNECT_PATH,
  MICROSOFT_RECONNECT_PATH,
  MICROSOFT_WITHDRAW_PATH,
  REAUTHORIZED_QUERY,
  type ConnectionResult,
} from '#lib/m365/channels.ts';
import { hashToken, type Account } from '../../common/accounts.ts';
import { readText, refuseLarge } from '../../common/body.ts';
import { problem, refuse } from '../../common/refusal.ts';
import type { Env } from '../../common/service.ts';
import { sessionToken } from '../../common/session.ts';
import { nextAddress } from '../../session/signIn.ts';
import { connectionOf, wireConnection, withdrawConnection } from './connections.ts';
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
  const leave = (c: Context, { account, session }: Visitor, next: string | null) => {
    const redirectUri = new URL(CALLBACK, c.req.url).href;
    const { id: accountId, email, locale } = account;
    const whence = { accountId, email, locale, session, redirectUri, next };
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
    return c.json({ items: connection ? [wireConnection(connection)] : [] });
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
    return visitor ? leave(c, visitor, null) : c.redirect(resultAddress('session_ended'), 303);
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
    const { result, next } = await finishSignIn(connector, account.id, session, c.req.query());
    return c.redirect(next === null ? resultAddress(result) : renewedAddress(next, result), 303);
  });

  app.post(MICROSOFT_WITHDRAW_PATH, async (c) => {
    const text = await readText(c.req.raw);
    if (text === undefined) return refuseLarge(c);
    const visitor = visitorOf(c);
    const id = new URLSearchParams(text).get('id') ?? '';
    const gone = visitor && withdrawConnection(connector, visitor.account.id, id);
    return c.redirect(resultAddress(gone ? 'withdrawn' : 'withdraw_failed'), 303);
  });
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

/** The page that waited, with whether its files can be read again. */
function renewedAddress(next: string, result: ConnectionResult): string {
  const page = new URL(next, 'http://service');
  page.searchParams.set(REAUTHORIZED_QUERY, String(result === 'connected'));
  return page.pathname + page.search;
}
