import { afterTime, type Timer } from './editorGates.ts';
import type { Connect, Guide, Road } from './relayRoad.ts';
import type { RoomHandlers, RoomTransport } from './roomTransport.ts';

/**
 * "local": one writes on alone, until the room answers after all. "unreadable": it holds what cannot be read here.
 * "rejoining": the connection was lost.
 */
export type RoomState = 'joining' | 'live' | 'local' | 'unreadable' | 'over-budget' | 'rejoining';

const JOIN_MS = 5000;

type Heard = Required<
  Pick<RoomHandlers, 'onUpdate' | 'onAwareness' | 'onReady' | 'onStored' | 'onDrop'>
>;

interface WayOptions extends Heard {
  onEnter(road: Road): void;
  onChange(): void;
  after?: Timer | undefined;
}

/** How one page comes into a room, and whether it is there. */
export class RoomWay {
  state = $state<RoomState>('joining');
  road = $state.raw<Road>();
  refusal = $state<string>();
  isAlone = $state(false);
  transport: RoomTransport | undefined;

  readonly #options: WayOptions;
  #guide: Guide | void = undefined;
  /** Rises with each road: what comes over an earlier one is too late. */
  #visit = 0;
  #hasHeard = false;
  #cancelWait = () => {};

  constructor(options: WayOptions) {
    this.#options = options;
  }

  begin(connect: Connect): void {
    this.#wait();
    this.#guide = connect({
      enter: (road) => this.#enter(road),
      giveUp: (reason) => this.#giveUp(reason),
    });
  }

  /** The document here and that of the room are one. */
  joined(): void {
    this.refusal = undefined;
    this.#setState('live');
  }

  /** What cannot be read is asked for anew, as a whole copy. */
  refuse(reason: string): void {
    const { transport } = this;
    if (transport?.stopImportRefused) return transport.stopImportRefused(reason);
    transport?.close();
    this.#refused('import-refused');
  }

  stopUnreadable(): void {
    this.#leaveRoad();
    this.refusal = 'unreadable';
    this.isAlone = true;
    this.#setState('unreadable');
  }

  recheck = async (): Promise<boolean> => (await this.#guide?.recheck()) ?? false;

  close(): void {
    this.#guide?.close();
    this.#leaveRoad();
  }

  #enter(road: Road): void {
    this.#leaveRoad();
    const visit = this.#visit;
    const here =
      <Told extends unknown[]>(act: (...told: Told) => void) =>
      (...told: Told) => {
        if (visit === this.#visit) act(...told);
      };
    const { onUpdate, onAwareness, onReady, onStored, onDrop, onEnter } = this.#options;
    const hear = here((bytes: Uint8Array) => {
      this.#hasHeard = true;
      this.#cancelWait();
      onUpdate(bytes);
    });
    onEnter(road);
    this.road = road;
    this.#hasHeard = false;
    if (!road.isRelay) this.#setState('live');
    else if (this.state === 'live') this.#setState('joining');
    if (road.isRelay) this.#wait();
    this.transport = road.transport({
      onSnapshot: hear,
      onUpdate: hear,
      onAwareness: here(onAwareness),
      onReady: here(onReady),
      onStored: here(onStored),
      onDrop: here(() => {
        onDrop();
        if (this.state === 'live') this.#setState('rejoining');
      }),
      onGaveUp: here((reason) => this.#refused(reason)),
    });
  }

  #leaveRoad(): void {
    this.#visit += 1;
    this.#cancelWait();
    this.transport?.close();
    this.transport = undefined;
    this.#options.onDrop();
  }

  #wait(): void {
    const { after = afterTime } = this.#options;
    this.#cancelWait = after(JOIN_MS, () => {
      if (this.state !== 'over-budget') this.#setState('local');
    });
  }

  #refused(reason: string): void {
    this.#leaveRoad();
    this.refusal = reason;
    if (reason === 'over-budget') this.#setState(reason);
    else if (!this.#hasHeard) this.#setState('local');
    if (!this.#guide) return this.#giveUp(reason);
    if (this.state === 'live') this.#setState('rejoining');
    this.#guide.refused(reason);
  }

  #giveUp(reason: string): void {
    this.refusal = reason;
    this.isAlone = true;
    const waits = this.state === 'joining' || this.state === 'rejoining';
    if (waits) this.#setState('local');
    else this.#options.onChange();
  }

  #setState(state: RoomState): void {
    if (state === this.state) return;
    this.state = state;
    this.#options.onChange();
  }
}
