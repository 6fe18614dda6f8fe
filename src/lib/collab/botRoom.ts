import { isCopyOf } from '@dovrane/engines/together/copy.ts';
import { createRelayJoin } from '@dovrane/engines/together/relayJoin.ts';
import type { RoomDocument } from './roomContent.ts';
import type { RoomTransport, RoomTransportFactory } from './roomTransport.ts';

/**
 * A document in a room beside the one that is open, where people or agents write now and then and nobody sees them. It grew from
 * what the room begins with, so both merge.
 */
export class BotRoom<Held extends RoomDocument> {
  readonly held: Held;
  /** Why the room lets nobody in any more. */
  refusal: string | undefined;
  readonly #transport: RoomTransport;
  readonly #stops: (() => void)[];
  readonly #listeners = new Set<() => void>();

  constructor(held: Held, connect: RoomTransportFactory) {
    this.held = held;
    const { document } = held;
    const stop = (reason: string) => this.#transport.stopImportRefused?.(reason);
    const join = createRelayJoin({
      maySeed: () => true,
      version: document.version,
      isAdoptable: (copy) => isCopyOf(document.form, copy),
      // It grew from something else.
      adopt: () => false,
      snapshot: document.copy,
      send: (piece) => this.#transport.sendUpdate(piece),
      resend(version) {
        for (const piece of document.piecesSince(version)) this.send(piece);
      },
      merge: (piece) => void (document.take(piece) === 'refused' && stop('unreadable')),
      onJoined: () => this.#tell(),
      onUnreadable: () => stop('another document'),
    });
    this.#stops = [
      document.onPiece((piece) => join.joined && this.#transport.sendUpdate(piece)),
      document.onChange(() => this.#tell()),
    ];
    this.#transport = connect({
      onUpdate: join.take,
      onDrop: join.dropped,
      onGaveUp: (reason) => {
        this.refusal = reason;
        this.#tell();
      },
    });
  }

  /** Something stands there that did not before, or the room lets nobody in any more. Answers how to stop. */
  onRemote(listener: () => void): () => void {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  }

  #tell(): void {
    for (const tell of this.#listeners) tell();
  }

  close(): void {
    for (const stop of this.#stops) stop();
    this.#transport.close();
    this.held.free();
  }
}
