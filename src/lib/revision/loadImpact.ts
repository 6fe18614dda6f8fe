import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { depImpact } from '#lib/core/loadKeys.ts';
import { raiseLoadFailure } from '#lib/loading/pageError.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import type { Impact } from './records.ts';

export interface ImpactPageData {
  id: string;
  impact: Impact | null;
  error: string | null;
}

/** One that is gone, or belongs to somebody else, ends in the error page. */
export async function loadImpact(
  { fetch, depends, setHeaders }: Pick<LoadEvent, 'fetch' | 'depends' | 'setHeaders'>,
  id: string,
): Promise<ImpactPageData> {
  depends(depImpact(id));
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { id, impact: null, error: null };
  try {
    return { id, impact: await bridge.invoke('impacts:get', { impactId: id }), error: null };
  } catch (failure) {
    raiseLoadFailure('impact', failure, { onServer: typeof window === 'undefined', setHeaders });
    return { id, impact: null, error: loadErrorText(failure) };
  }
}
