import { presenceOf, presencePeer } from '@dovrane/engines/together/presence.ts';
import { whenOnline } from '#lib/bridge/live/online.ts';
import {
  BEAT_MS,
  FROM_PAGE,
  FROM_RELAY,
  readFrame,
  readPerson,
  ROOM_PROTOCOL,
  writeFrame,
  type RoomFrame,
  type SeatedPerson,
} from '#lib/bridge/wire/roomFrames.ts';
import {
  isFatalRoomClose,
  isRoomBudgetRefusal,
  type RoomHandlers,
  type RoomTransport,
  type RoomTransportFactory,
} from './roomTransport.ts';
import { TICKET_REFUSED, ticketBackoff, type TicketProvider } from './ticketBroker.ts';

/** Makes a socket that can send headers, as browsers cannot. */
type SocketConstructor = new (
  address: string,
  protocols: string[],
  options?: { headers: Record<string, string> },
) => WebSocket;

export interface RoomAuthentication {
  mode?: 'header' | 'subprotocol';
  wsCtor?: SocketConstructor;
}

const SILENCE_MS = 3 * BEAT_MS;
/** What has arrived is told now and then, so that the relay can leave old things out. */
const HEARD_MS = 2000;
/** There is no such room, or no longer: 404 and 410, as closed sockets say it. */
const GONE = new Set([4404, 4410]);

/** The connection of one page to the relay of a room; it comes back by itself. */
export class RoomSocket implements RoomTransport {
  readonly #address: string;
  readonly #handlers: RoomHandlers;
  readonly #ticketProvider: TicketProvider;
  readonly #auth: RoomAuthentication;
  /** By it the relay knows a page that is back before its lost connection was noticed. */
  readonly #page = crypto.getRandomValues(new Uint8Array(16));
  #socket: WebSocket | undefined;
  /** By the number under which they show where they are. */
  readonly #people = new Map<bigint, SeatedPerson>();
  #isJoined = false;
  #isClosed = false;
  /** Of the last piece that was heard. */
  #heard = 0;
  #sent = 0;
  #stored = 0;
  /** Something was on its way when the connection was lost: the room's version will tell. */
  #isUnsure = false;
  #failures = 0;
  #cancelRetry = () => {};
  #silence: ReturnType<typeof setTimeout> | undefined;
  #telling: ReturnType<typeof setTimeout> | undefined;

  constructor(
    wsBase: string,
    docId: string,
    handlers: RoomHandlers,
    ticketProvider: TicketProvider,
    auth: RoomAuthentication = {},
  ) {
    this.#address = `${wsBase.replace(/\/+$/, '')}/${encodeURIComponent(docId)}`;
    this.#handlers = handlers;
    this.#ticketProvider = ticketProvider;
    this.#auth = auth;
    globalThis.addEventListener?.('online', this.#comeBack);
    void this.#connect();
  }

  sendUpdate(piece: Uint8Array): void {
    // Once it is back, the room says what it lacks.
    if (!this.#isJoined) this.#isUnsure = true;
    else this.#send(writeFrame(FROM_PAGE.piece, (this.#sent += 1), piece));
  }

  sendAwareness(presence: Uint8Array): void {
    if (this.#isJoined) this.#send(writeFrame(FROM_PAGE.presence, 0, presence));
  }

  storedAll(): boolean {
    return !this.#isUnsure && this.#stored === this.#sent;
  }

  stopImportRefused(reason: string): void {
    console.warn(`[collab] a piece of the room cannot be read here: ${reason}`);
    this.#giveUp('import-refused');
  }

  close(): void {
    this.#isClosed = true;
    this.#isJoined = false;
    this.#cancelRetry();
    clearTimeout(this.#silence);
    clearTimeout(this.#telling);
    globalThis.removeEventListener?.('online', this.#comeBack);
    this.#socket?.close(1000);
  }

  async #connect(): Promise<void> {
    const ticket = await this.#ticketProvider().catch(() => null);
    if (this.#isClosed) return;
    if (ticket === TICKET_REFUSED) return this.#giveUp('refused-unknown');
    if (ticket === null) return this.#retry();
    const socket = this.#open(ticket);
    this.#socket = socket;
    socket.binaryType = 'arraybuffer';
    socket.addEventListener('open', () => {
      this.#send(writeFrame(FROM_PAGE.join, this.#heard, this.#page));
    });
    socket.addEventListener('message', ({ data }: MessageEvent<unknown>) => {
      const frame = data instanceof ArrayBuffer ? readFrame(data) : undefined;
      if (frame && socket === this.#socket && !this.#isClosed) this.#take(frame);
    });
    socket.addEventListener('close', ({ code, reason }) => {
      if (socket === this.#socket) this.#lose(code, reason);
    });
    this.#listen();
  }

  #open(ticket: string): WebSocket {
    const { wsCtor, mode = wsCtor ? 'header' : 'subprotocol' } = this.#auth;
    const Socket: SocketConstructor = wsCtor ?? WebSocket;
    if (mode === 'subprotocol') return new Socket(this.#address, [ROOM_PROTOCOL, ticket]);
    const headers = { Authorization: `Bearer ${ticket}` };
    return new Socket(this.#address, [ROOM_PROTOCOL], { headers });
  }

  #take({ kind, number, bytes }: RoomFrame): void {
    const { onUpdate, onSnapshot = onUpdate, onAwareness, onReady, onStored } = this.#handlers;
    this.#listen();
    switch (kind) {
      case FROM_RELAY.copy: {
        const isBack = !this.#isJoined;
        this.#isJoined = true;
        this.#failures = 0;
        this.#heard = number;
        if (isBack) onReady?.();
        onSnapshot(bytes);
        // Whoever holds the document has just sent what the room lacked.
        if (this.#isUnsure) {
          this.#isUnsure = false;
          onStored?.();
        }
        break;
      }
      case FROM_RELAY.piece:
        this.#heard = number;
        onUpdate(bytes);
        break;
      case FROM_RELAY.person: {
        const { peer, name, color, id, kind } = readPerson(bytes);
        this.#people.set(peer, { name, color, id, kind });
        break;
      }
      case FROM_RELAY.presence: {
        const person = this.#people.get(presencePeer(bytes) ?? 0n);
        // Others say where they are; who they are, the relay says.
        if (person) onAwareness?.(presenceOf(bytes, person));
        break;
      }
      case FROM_RELAY.stored:
        this.#stored = number;
        onStored?.();
        break;
      default:
    }
    if (kind === FROM_RELAY.copy || kind === FROM_RELAY.piece) this.#tellHeard();
  }

  #tellHeard(): void {
    this.#telling ??= setTimeout(() => {
      this.#telling = undefined;
      if (this.#isJoined) this.#send(writeFrame(FROM_PAGE.heard, this.#heard));
    }, HEARD_MS);
  }

  /** A connection can be dead without anybody saying so. */
  #listen(): void {
    clearTimeout(this.#silence);
    const socket = this.#socket;
    this.#silence = setTimeout(() => {
      socket?.close();
      if (socket === this.#socket) this.#lose(1006, '');
    }, SILENCE_MS);
  }

  /** Back on the network, the old connection is mostly dead, which would take long to show. */
  readonly #comeBack = () => {
    const socket = this.#socket;
    socket?.close();
    if (socket) this.#lose(1006, '');
  };

  #send(frame: Uint8Array<ArrayBuffer>): void {
    if (this.#socket?.readyState === WebSocket.OPEN) this.#socket.send(frame);
  }

  #lose(code: number, reason: string): void {
    const wasJoined = this.#isJoined;
    this.#socket = undefined;
    this.#isJoined = false;
    clearTimeout(this.#silence);
    if (this.#isClosed) return;
    if (isRoomBudgetRefusal(reason)) return this.#giveUp(reason);
    if (isFatalRoomClose(code, reason) || GONE.has(code)) {
      return this.#giveUp(reason === 'room-too-old' ? reason : 'refused-unknown');
    }
    if (this.#stored !== this.#sent) this.#isUnsure = true;
    this.#stored = this.#sent;
    if (wasJoined) this.#handlers.onDrop?.();
    this.#retry();
  }

  #retry(): void {
    const timer = setTimeout(() => {
      this.#cancelRetry = whenOnline(() => void this.#connect());
    }, ticketBackoff(this.#failures));
    this.#failures += 1;
    this.#cancelRetry = () => clearTimeout(timer);
  }

  #giveUp(reason: string): void {
    if (this.#isClosed) return;
    this.close();
    this.#handlers.onGaveUp?.(reason);
  }
}

export function socketTransport(
  wsBase: string,
  docId: string,
  ticketProvider: TicketProvider,
): RoomTransportFactory {
  return (handlers) => new RoomSocket(wsBase, docId, handlers, ticketProvider);
}
