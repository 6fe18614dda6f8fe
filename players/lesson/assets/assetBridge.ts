/** What a player in the frame of a preview asks the page around it for, and what that page answers. */
export const ASSET_BRIDGE_MESSAGE = 'dovrane:lesson-asset';

/** Marks the page of a preview, whose files the page around it hands in. */
export const PREVIEW_MEDIA_META = 'dovrane-preview-media';

export interface AssetBridge {
  /** "" when there is no such file for this lesson. */
  requestAsset(key: string): Promise<string>;
}

/** The side of the frame. One for a page: it listens for as long as that lives. */
export function createAssetBridge(page: Window = window): AssetBridge {
  const asked = new Map<string, Promise<string>>();
  const waiting = new Map<number, (address: string) => void>();
  const addresses: string[] = [];
  let lastId = 0;

  page.addEventListener('message', ({ source, data }: MessageEvent<unknown>) => {
    if (source !== page.parent || typeof data !== 'object' || data === null) return;
    if (Reflect.get(data, 'type') !== ASSET_BRIDGE_MESSAGE) return;
    const id: unknown = Reflect.get(data, 'id');
    const answer = typeof id === 'number' ? waiting.get(id) : undefined;
    if (typeof id !== 'number' || !answer) return;
    waiting.delete(id);
    const blob: unknown = Reflect.get(data, 'blob');
    if (!(blob instanceof Blob)) return answer('');
    const address = URL.createObjectURL(blob);
    addresses.push(address);
    answer(address);
  });
  page.addEventListener('pagehide', () => {
    for (const address of addresses.splice(0)) URL.revokeObjectURL(address);
  });

  return {
    requestAsset(key) {
      const known = asked.get(key);
      if (known) return known;
      lastId += 1;
      const id = lastId;
      const answer = new Promise<string>((resolve) => waiting.set(id, resolve));
      asked.set(key, answer);
      page.parent.postMessage({ type: ASSET_BRIDGE_MESSAGE, key, id }, '*');
      return answer;
    },
  };
}

/** What answers a frame, until it is closed. */
export interface ServedAssets {
  /** How many requests got no file. */
  readonly refusals: number;
  close(): void;
}

/** The side of the page around it: answers its own frame, for the files that the lesson names. */
export function serveLessonAssets(
  page: Window,
  frame: () => Window | null | undefined,
  names: ReadonlySet<string>,
  read: (key: string) => Promise<Blob>,
): ServedAssets {
  let allowed = names;
  let refusals = 0;

  async function answer({ source, data }: MessageEvent<unknown>): Promise<void> {
    if (typeof data !== 'object' || data === null) return;
    if (Reflect.get(data, 'type') !== ASSET_BRIDGE_MESSAGE) return;
    const id: unknown = Reflect.get(data, 'id');
    if (typeof id !== 'number') return;
    const target = frame();
    if (!target || source !== target) {
      refusals += 1;
      return;
    }
    const tell = (said: object) =>
      target.postMessage({ type: ASSET_BRIDGE_MESSAGE, id, ...said }, '*');
    const refuse = (refused: string) => {
      refusals += 1;
      tell({ refused });
    };
    const key: unknown = Reflect.get(data, 'key');
    if (typeof key !== 'string' || !allowed.has(key)) return refuse('not named by this lesson');
    try {
      tell({ blob: await read(key) });
    } catch {
      // Why it can't be read is for the editor to say, which shows the file too.
      refuse('unreadable');
    }
  }
  const listener = (message: MessageEvent<unknown>) => void answer(message);
  page.addEventListener('message', listener);

  return {
    get refusals() {
      return refusals;
    },
    close() {
      allowed = new Set();
      page.removeEventListener('message', listener);
    },
  };
}
