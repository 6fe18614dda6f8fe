import { openPagePresence, type PagePeer } from '@dovrane/engines/pages/fileBindings.ts';
import { carryOver, PAGE, PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import type { Timer } from '#lib/collab/editorGates.ts';
import type { HeldState } from '#lib/collab/relayCopies.ts';
import type { Connect } from '#lib/collab/relayRoad.ts';
import { Room } from '#lib/collab/room.svelte.ts';
import type { RoomTransportFactory } from '#lib/collab/roomTransport.ts';
import type { RoomState } from '#lib/collab/roomWay.svelte.ts';
import { openRoomFile, type RoomFile } from './roomFile.ts';

export type { RoomState } from '#lib/collab/roomWay.svelte.ts';

interface PageOptions {
  /** What is written in it stays on the device until it is stored. */
  artifactId?: string;
  seed: PageDoc;
  /** By it the others know whoever is here. */
  peerId?: bigint;
  onState?(state: RoomState): void;
  /** Another document stands in the place of the one before, which is freed soon. */
  onPage?(page: PageDoc): void;
  /** After each change, also of what is not stored yet. */
  onChange?(): void;
  /** The stored page, when it has changed since the seed was read. */
  reread?(): Promise<PageDoc | null>;
  after?: Timer;
}

/** For who has a connection and wants no other when that is refused. */
interface OneConnection {
  transport: RoomTransportFactory;
  /** False where only the tabs of this browser are linked. */
  relay: boolean;
  /** Whether this person may only read, or only comment. */
  reader?(): boolean;
  commenter?(): boolean;
  onHeld?(state: HeldState): void;
}

export type PageRoomOptions = PageOptions & (OneConnection | { connect: Connect });

/** Joins a page to all others who write in it. */
export const openPageRoom = (options: PageRoomOptions) => new PageRoom(options);

export class PageRoom extends Room<PageDoc, PagePeer> {
  #page: PageDoc;
  readonly #turns = new Set<(before: PageDoc) => void>();

  constructor(options: PageRoomOptions) {
    const { artifactId = '', seed, peerId, reread, after, onPage, onState, onChange } = options;
    super(artifactId, {
      ...('connect' in options ? { connect: options.connect } : along(options)),
      form: PAGE,
      open: (copy) => withHistory(PageDoc.open(copy)),
      carryOver,
      storesWords: true,
      seats: (seats) => openPagePresence({ ...seats, peer: peerId ?? seats.peer }),
      stored: () => withHistory(seed),
      ...(reread && { reread: async () => withHistory(await reread()) }),
      ...(after && { after }),
      onChange: () => {
        if (this.page !== this.#page) {
          this.#turn(this.page);
          onPage?.(this.page);
        }
        if (this.state !== state) onState?.((state = this.state));
        onChange?.();
      },
    });
    let { state } = this;
    this.#page = seed;
  }

  /** Stays for a moment once the room was left: whoever shows it lets go of it first. */
  get page(): PageDoc {
    return this.held ?? this.#page;
  }

  /** Another document has taken the place of the page. Answers how to stop. */
  onTurn(tell: (before: PageDoc) => void): () => void {
    this.#turns.add(tell);
    return () => void this.#turns.delete(tell);
  }

  openFile(path: string, me: Pick<PagePeer, 'name' | 'color'>, onfull: () => void): RoomFile {
    return openRoomFile(this, path, me, onfull);
  }

  close(): void {
    this.leave();
  }

  #turn(next: PageDoc): void {
    const before = this.#page;
    this.#page = next;
    for (const tell of this.#turns) tell(before);
  }
}

/** What was written before another document came can be taken back in that, too. */
function withHistory<Page extends PageDoc | null | undefined>(page: Page): Page {
  page?.keepHistory();
  return page;
}

function along({ transport, relay, reader, commenter, onHeld }: OneConnection) {
  const grant = {
    get canWrite() {
      return !reader?.() && !commenter?.();
    },
    get canComment() {
      return !reader?.();
    },
  };
  const connect: Connect = ({ enter }) => enter({ transport, isRelay: relay, grant });
  return { connect, ...(commenter?.() && { hold: (held: HeldState) => onHeld?.(held) }) };
}
