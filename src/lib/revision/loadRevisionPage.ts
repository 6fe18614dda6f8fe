import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { loadZone } from '#lib/bridge/loads/zone.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_PUSH_DEVICES, DEP_RETENTION, DEP_REVISION } from '#lib/core/loadKeys.ts';
import { firstRevisionOrWatch } from '#lib/activity/firstRevisionOrWatch.ts';
import type { ActivityItem } from '#lib/activity/records.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import { readPushOffer, type PushOffer } from '#lib/settings/readPushOffer.ts';
import type { Deck, DueCard, RetentionReport } from './records.ts';

const MOST_CARDS = 100;
const ITEMS_READ = 30;

export interface RevisionPageData extends PushOffer {
  decks: Deck[];
  /** What is to be revised today, of the chosen deck or of all. */
  due: DueCard[];
  selectedDeck: string | null;
  /** Of a goal; its decks alone are to be revised. */
  selectedTrack: string | null;
  /** The address asks for the cards themselves. */
  startNow: boolean;
  /** Null when it could not be read. */
  retention: RetentionReport | null;
  /** What has arrived for it: sessions, and cards whose source has changed. */
  activity: ActivityItem[];
  /** Why the cards could not be read. */
  error: string | null;
}

export async function loadRevisionPage({
  url,
  fetch,
  depends,
}: Pick<LoadEvent, 'url' | 'fetch' | 'depends'>): Promise<RevisionPageData> {
  depends(DEP_REVISION, DEP_RETENTION, DEP_PUSH_DEVICES);
  const empty: RevisionPageData = {
    decks: [],
    due: [],
    selectedDeck: null,
    selectedTrack: null,
    startNow: url.searchParams.get('start') === '1',
    retention: null,
    activity: [],
    pushKey: null,
    pushDevices: [],
    error: null,
  };
  await bridgeReady;
  const bridge = loadBridge(fetch, loadZone());
  if (!bridge) return empty;
  // The page stands without these.
  const beside = Promise.all([
    bridge.invoke('revision:retention', { days: 30 }).catch(() => null),
    bridge.invoke('cadence:list', { limit: ITEMS_READ }).then(
      ({ rows }) => firstRevisionOrWatch(rows),
      () => [],
    ),
    readPushOffer(bridge),
  ]);
  try {
    const asked = url.searchParams.get('deck');
    const decks = await bridge.invoke('decks:list', {});
    const selectedDeck = decks.find(({ id }) => id === asked)?.id ?? null;
    const trackId = selectedDeck === null ? url.searchParams.get('track') : null;
    // A track that is gone leaves the cards of all decks.
    const ofTrack =
      trackId === null
        ? null
        : await bridge.invoke('decks:due', { limit: MOST_CARDS, trackId }).catch(() => null);
    const due =
      ofTrack ??
      (await bridge.invoke('decks:due', {
        limit: MOST_CARDS,
        ...(selectedDeck !== null && { deckId: selectedDeck }),
      }));
    const selectedTrack = ofTrack && trackId;
    const [retention, activity, push] = await beside;
    return { ...empty, decks, due, selectedDeck, selectedTrack, retention, activity, ...push };
  } catch (failure) {
    return { ...empty, error: loadErrorText(failure) };
  }
}
