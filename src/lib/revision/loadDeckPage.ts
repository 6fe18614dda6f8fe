import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { depDeck } from '#lib/core/loadKeys.ts';
import { raiseLoadFailure } from '#lib/loading/pageError.ts';
import type { DeckSourceLink, DeckView } from './records.ts';

export interface DeckPageData {
  id: string;
  /** Null when it could not be read. */
  view: DeckView | null;
  sources: DeckSourceLink[];
}

export async function loadDeckPage(
  { fetch, depends, setHeaders }: Pick<LoadEvent, 'fetch' | 'depends' | 'setHeaders'>,
  id: string,
): Promise<DeckPageData> {
  depends(depDeck(id));
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { id, view: null, sources: [] };
  const sources = bridge.invoke('decks:sources', { deckId: id }).catch(() => []);
  try {
    const view = await bridge.invoke('decks:get', { deckId: id });
    return { id, view, sources: await sources };
  } catch (failure) {
    raiseLoadFailure('deck', failure, { onServer: typeof window === 'undefined', setHeaders });
    return { id, view: null, sources: [] };
  }
}
