import { isDeepStrictEqual } from 'node:util';
import { upgradeWebSocket } from '@hono/node-server';
import type { Context, Hono } from 'hono';
import { WebSocket } from 'ws';
import { presenceColorOf } from '#lib/bridge/wire/personColour.ts';
import {
  BEAT_MS,
  FROM_PAGE,
  FROM_RELAY,
  readFrame,
  ROOM_PROTOCOL,
  suggestionsRoomOf,
  writeFrame,
} from '#lib/bridge/wire/roomFrames.ts';
import type { Access } from '../../artifacts/access.ts';
import { reachable, refuseOutdatedEngine } from '../../artifacts/assets.ts';
import { MEGABYTE } from '../../common/body.ts';
import { isSocketRequest } from '../../common/guards.ts';
import { nameOf } from '../../settings/profile.ts';
import { notFound, problem, refuse } from '../../common/refusal.ts';
import type { Env, Service } from '../../common/service.ts';
import type { Visit } from './room.ts';
import { roomNameOf, type Rooms } from './rooms.ts';
import { openTickets, TICKET_SECONDS, type Admission } from './tickets.ts';

/** Tickets for the rooms, and the sockets over which pages are in them. */
export function serveRooms(app: Hono<Env>, service: Service, rooms: Rooms): void {
  const tickets = openTickets(service.clock);

  app.get('/v1/artifact/:id/sync-token', (c) => {
    const found = reachable(service, c.get('account').id, c.req.param('id'));
    if (!found) return problem(c, notFound('artefact'));
    const outdated = refuseOutdatedEngine(c);
    if (outdated) return problem(c, outdated);
    const { artifact, access } = found;
    if (!rooms.has(artifact)) return c.json(access);
    const doc = roomNameOf(artifact);
    const { id: artifactId, roomEpoch } = artifact;
    const by = { accountId: c.get('account').id, session: c.get('session') };
    const ticket = tickets.issue({ ...access, ...by, artifactId, doc });
    const wsBase = `${new URL(c.req.url).origin.replace(/^http/, 'ws')}/rooms`;
    const lifetime = { ticketExpiresIn: TICKET_SECONDS };
    const named = doc === artifactId ? {} : { doc };
    return c.json({ ...access, ...lifetime, ...named, ticket, wsBase, roomEpoch });
  });

  app.get('/v1/artifact/:id/room', (c) => {
    const found = reachable(service, c.get('account').id, c.req.param('id'));
    const copy = found && rooms.copy(found.artifact, found.access.canWrite);
    if (!copy) return problem(c, notFound('room'));
    return c.body(copy, 200, { 'Content-Type': 'application/octet-stream' });
  });

  // The ticket says whose the socket is: programs without a browser have no cookie.
  app.get('/rooms/:doc', (c) => {
    if (!isSocketRequest(c)) return problem(c, notFound('address'));
    const admission = tickets.redeem(ticketOf(c));
    if (!admission) return problem(c, refuse(401, 'This needs a fresh ticket.'));
    const suggestions = suggestionsRoomOf(admission.artifactId);
    const doc = c.req.param('doc') === suggestions ? suggestions : admission.doc;
    return letIn(c, service, rooms, { ...admission, doc });
  });
}

export const letIn = (
  c: Context<Env>,
  service: Service,
  rooms: Rooms,
  admission: Admission,
): Response | Promise<Response> =>
  upgradeWebSocket(c, {
    onOpen(_, { raw: socket }) {
      if (socket instanceof WebSocket) follow(socket, service, rooms, admission);
    },
  });

export function ticketOf(c: Context<Env>): string {
  const offered = (c.req.header('Sec-WebSocket-Protocol') ?? '').split(',');
  const second = offered.map((name) => name.trim()).find((name) => name !== ROOM_PROTOCOL);
  return second || (c.req.header('Authorization') ?? '').replace(/^Bearer /, '');
}

const isBeside = (doc: string, artifactId: string) => doc === suggestionsRoomOf(artifactId);

/** Whoever may suggest writes what is theirs where suggestions are, and nobody else reads them. */
const rightsIn = (doc: string, artifactId: string, { canWrite, canComment, canSuggest }: Access) =>
  isBeside(doc, artifactId)
    ? { canWrite: canSuggest, canComment: false, onlyOwn: !canWrite }
    : { canWrite, canComment, onlyOwn: false };

/** A page that does not read is let go instead of filling the memory: it comes back and gets one update. */
const MOST_UNREAD = 32 * MEGABYTE;
/** Then where others are is left out, which they tell again: nobody loses their connection by that. */
const MUCH_UNREAD = MEGABYTE;

function follow(
  socket: WebSocket,
  service: Service,
  rooms: Rooms,
  { doc, accountId, artifactId, session, ...access }: Admission,
): void {
  const granted = rightsIn(doc, artifactId, access);
  let visit: Visit | undefined;
  const send = (frame: Uint8Array) => {
    if (socket.bufferedAmount > MOST_UNREAD) socket.terminate();
    else socket.send(frame);
  };
  const enter = (page: string, last: number) => {
    // The ticket says what was so when it was asked for.
    if (!checkRights()) return;
    const tell = (...[kind, ...frame]: Parameters<typeof writeFrame>) => {
      if (kind === FROM_RELAY.presence && socket.bufferedAmount > MUCH_UNREAD) return;
      send(writeFrame(kind, ...frame));
    };
    const end = (code: number, reason: string) => socket.close(code, reason);
    const author = { kind: 'person', id: accountId } as const;
    const name = nameOf(service, accountId)?.name ?? '';
    const person = { name, color: presenceColorOf(name), id: accountId };
    const guest = { page, ...granted, person, author, tell, end };
    visit = rooms.enter(doc, artifactId, guest, last);
    if (!visit) socket.close(4400, 'room-too-old');
  };
  /** Whoever may do something else now comes back with a ticket for that; whoever may do nothing does not. */
  const checkRights = (): boolean => {
    const access = reachable(service, accountId, artifactId)?.access;
    const rights = access && rightsIn(doc, artifactId, access);
    const isSame = rights !== undefined && isDeepStrictEqual(rights, granted);
    if (!access) socket.close(4404, 'gone');
    else if (!rights?.canWrite && isBeside(doc, artifactId)) socket.close(4403, 'doc-forbidden');
    else if (!isSame) socket.close(1012, 'rights-changed');
    return isSame && socket.readyState === WebSocket.OPEN;
  };
  const beat = setInterval(() => {
    // Some rights end by themselves.
    checkRights();
    send(writeFrame(FROM_RELAY.beat));
  }, BEAT_MS);
  const stopFollowing = service.events.onNoted(accountId, checkRights);
  const stopListening = service.accounts.onSignOut((ended) => {
    if (ended === session) socket.close(4401, 'signed-out');
  });
  socket.on('message', (data: Buffer, isBinary: boolean) => {
    // The library hands over parts of a larger buffer.
    const frame = isBinary ? readFrame(new Uint8Array(data).buffer) : undefined;
    if (!frame) return;
    const { kind, number, bytes } = frame;
    if (kind === FROM_PAGE.join && !visit) enter(Buffer.from(bytes).toString('hex'), number);
    else if (kind === FROM_PAGE.piece) visit?.piece(number, bytes);
    else if (kind === FROM_PAGE.presence) visit?.presence(bytes);
    else if (kind === FROM_PAGE.heard) visit?.heard(number);
  });
  socket.on('close', () => {
    clearInterval(beat);
    stopFollowing();
    stopListening();
    visit?.leave();
  });
}
