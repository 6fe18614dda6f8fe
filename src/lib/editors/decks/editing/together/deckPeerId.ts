const KEY = 'slides-peer';
/** Stands beside the id for as long as its page lives. */
const MARK = 'slides-peer-open';

let own: string | undefined;

/** By this number the others know the tab, also after it was loaded again. */
export const deckPeerId = (): string => (own ??= findPeerId());

function findPeerId(): string {
  try {
    const kept = sessionStorage.getItem(KEY);
    // A tab that was duplicated has the id of another one, which is still open.
    const id = kept && !sessionStorage.getItem(MARK) ? kept : freshId();
    sessionStorage.setItem(KEY, id);
    const mark = () => sessionStorage.setItem(MARK, '1');
    mark();
    globalThis.addEventListener('pageshow', mark);
    globalThis.addEventListener('pagehide', () => sessionStorage.removeItem(MARK));
    return id;
  } catch {
    // Without storage it is another one after each load.
    return `${(Date.now() % 2_147_483_647) + 1}`;
  }
}

function freshId(): string {
  const [high = 0, low = 0] = crypto.getRandomValues(new Uint32Array(2));
  const id = BigInt.asUintN(63, (BigInt(high) << 32n) | BigInt(low));
  return `${id || 1n}`;
}
