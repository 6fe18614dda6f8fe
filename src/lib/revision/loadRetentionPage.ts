import type { PersonalGoal } from '@dovrane/engines/goals/records.ts';
import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { loadZone } from '#lib/bridge/loads/zone.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_RETENTION, DEP_REVISION } from '#lib/core/loadKeys.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import { WINDOWS, type RetentionReport } from './records.ts';

export interface RetentionPageData {
  /** How far back it looks. */
  days: (typeof WINDOWS)[number];
  /** Null when it could not be read. */
  view: RetentionReport | null;
  /** Those for which cards are learnt. */
  goals: PersonalGoal[];
  /** Why. */
  error: string | null;
}

export async function loadRetentionPage({
  url,
  fetch,
  depends,
}: Pick<LoadEvent, 'url' | 'fetch' | 'depends'>): Promise<RetentionPageData> {
  depends(DEP_RETENTION, DEP_REVISION);
  const asked = Number(url.searchParams.get('days'));
  const days = WINDOWS.find((one) => one === asked) ?? 30;
  await bridgeReady;
  const bridge = loadBridge(fetch, loadZone());
  if (!bridge) return { days, view: null, goals: [], error: null };
  try {
    const [view, goals] = await Promise.all([
      bridge.invoke('revision:retention', { days }),
      // The page stands without them.
      bridge.invoke('goals:list', {}).catch(() => []),
    ]);
    return { days, view, goals, error: null };
  } catch (failure) {
    return { days, view: null, goals: [], error: loadErrorText(failure) };
  }
}
