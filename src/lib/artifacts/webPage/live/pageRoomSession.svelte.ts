import type { PagePeer } from '@dovrane/engines/pages/fileBindings.ts';
import type { PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import type { PageRoom, PageRoomOptions, RoomState } from './openPageRoom.ts';

type PageModule = Pick<typeof import('./openPageRoom.ts'), 'openPageRoom'>;

interface SessionOptions extends Omit<PageRoomOptions, 'onPage' | 'onState'> {
  /** Told of the page at once, and of each that takes its place. */
  onpage(page: PageDoc): void;
  onstate(state: RoomState): void;
}

/** Somebody else who has the page open. */
export interface PageGuest extends Pick<PagePeer, 'name' | 'color' | 'kind' | 'path'> {
  peer: string;
}

/** One room as a page of the application draws it. */
export class PageRoomSession {
  page = $state.raw<PageDoc>();
  /** Rises with each document that takes the place of another. */
  generation = $state(0);
  state = $state<RoomState>('joining');
  guests = $state.raw<readonly PageGuest[]>([]);
  readonly peerId: bigint;
  readonly room: PageRoom;

  constructor({ openPageRoom }: PageModule, { onpage, onstate, ...options }: SessionOptions) {
    this.peerId = options.peerId;
    this.room = openPageRoom({
      ...options,
      onPage: (page) => {
        this.page = page;
        this.generation += 1;
        onpage(page);
      },
      onState: (state) => {
        this.state = state;
        onstate(state);
      },
    });
    this.page = this.room.page;
    this.state = this.room.state;
    this.room.presence.onChange((others) => this.#greet(others));
    onpage(this.room.page);
  }

  close(): void {
    this.room.close();
  }

  /** Carets move all the time; people come, go and open files now and then. */
  #greet(others: Map<bigint, PagePeer>): void {
    const guests = [...others].map(([peer, { name, color, kind, path }]) => ({
      peer: String(peer),
      name,
      color,
      kind,
      path,
    }));
    if (JSON.stringify(guests) !== JSON.stringify(this.guests)) this.guests = guests;
  }
}
