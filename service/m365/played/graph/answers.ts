import type { Context } from 'hono';
import type { Service } from '../../../common/service.ts';
import type { PlayedAccount } from '../accounts.ts';
import { findDrive, type Drive } from '../drives.ts';
import { NOT_FOUND, type Fault } from '../fault.ts';
import { findItem, type Item } from '../items.ts';

export interface GraphEnv {
  /** A part of a batch was let in with the others. */
  Bindings: { isPart?: boolean };
  /** `scope` is what the person has let the program do. */
  Variables: { account: PlayedAccount; scope: string };
}
export type GraphContext = Context<GraphEnv>;

export function refuse(c: Context, { status, code, inner, retryAfter }: Fault): Response {
  if (retryAfter !== undefined) c.header('Retry-After', String(retryAfter));
  const error = { code, message: code, ...(inner && { innerError: { code: inner } }) };
  return c.json({ error }, status);
}

/** A page of a listing, with the whole address of the next one. */
export function pageAnswer(c: Context, value: readonly unknown[], token: string | undefined) {
  if (token === undefined) return c.json({ value });
  const next = new URL(c.req.url);
  next.searchParams.set('$skiptoken', token);
  return c.json({ '@odata.nextLink': next.href, value });
}

interface Opened {
  ok: true;
  drive: Drive;
  item: Item;
}

/** The drive of the address, or the person's own, and the item in it, or its top. */
export function openItem(
  service: Service,
  c: GraphContext,
  id = c.req.param('item') ?? 'root',
): Opened | Fault {
  const { driveId: own, email } = c.get('account');
  const drive = findDrive(service, email, c.req.param('drive') ?? own);
  if (!drive) return NOT_FOUND;
  const item = findItem(service, drive.id, id === 'root' ? drive.rootId : id);
  return item ? { ok: true, drive, item } : NOT_FOUND;
}
