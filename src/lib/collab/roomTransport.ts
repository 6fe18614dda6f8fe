/** What a room tells whoever has joined it. Bytes are for the document's engine alone. */
export interface RoomHandlers {
  /** Changes of somebody else. */
  onUpdate(piece: Uint8Array): void;
  /** The document as the relay holds it. */
  onSnapshot?(copy: Uint8Array): void;
  onAwareness?(presence: Uint8Array): void;
  /** Joined, also after each lost connection. */
  onReady?(): void;
  /** The last call: it will not come back. */
  onGaveUp?(reason: string): void;
  /** The connection is lost, and is tried again. */
  onDrop?(): void;
  /** The relay has stored something that was sent. */
  onStored?(): void;
}

/** One connection to a room. */
export interface RoomTransport {
  sendUpdate(piece: Uint8Array): void;
  sendAwareness?(presence: Uint8Array): void;
  /** Whether everything that was sent is stored. */
  storedAll?(): boolean;
  /** The engine here could not take a piece: going on would drive the documents apart. */
  stopImportRefused?(reason: string): void;
  close(): void;
}

export type RoomTransportFactory = (handlers: RoomHandlers) => RoomTransport;

/** The relay refuses this person or this document, and always will. */
export function isFatalRoomClose(code: number, reason = ''): boolean {
  return code === 4403 || code === 4400 || reason === 'doc-forbidden' || reason === 'doc-invalid';
}

export function isRoomBudgetRefusal(reason: string): boolean {
  return reason === 'over-budget' || reason === 'import-refused';
}

/** Links the tabs of one browser where there is no relay. */
export function broadcastTransport(channelName: string): RoomTransportFactory {
  return ({ onUpdate, onAwareness, onReady }) => {
    const channel = new BroadcastChannel(channelName);
    let isOpen = true;
    channel.addEventListener('message', ({ data }: MessageEvent<unknown>) => {
      const { t, b }: { t?: unknown; b?: unknown } = Object(data);
      if (!isOpen || !(b instanceof Uint8Array)) return;
      if (t === 'u') onUpdate(b);
      if (t === 'a') onAwareness?.(b);
    });
    queueMicrotask(() => isOpen && onReady?.());
    const send = (t: 'u' | 'a', b: Uint8Array) => {
      // oxlint-disable-next-line unicorn/require-post-message-target-origin -- only windows have one
      channel.postMessage({ t, b });
    };
    return {
      sendUpdate: (piece) => send('u', piece),
      sendAwareness: (presence) => send('a', presence),
      close() {
        isOpen = false;
        channel.close();
      },
    };
  };
}
