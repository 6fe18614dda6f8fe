import type { LoadEvent } from '@sveltejs/kit';
import type { ResultOfChannel } from '#lib/bridge/access/bridge.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_LIBRARY } from '#lib/core/loadKeys.ts';

const SHARED_BY_ME_PAGE = 50;

export interface SharedByMeData {
  shares: ResultOfChannel<'library:sharedByMe'> | null;
  error: string | null;
}

type Load = Pick<LoadEvent, 'url' | 'fetch' | 'depends'>;

export async function loadSharedByMe({ url, fetch, depends }: Load): Promise<SharedByMeData> {
  depends(DEP_LIBRARY);
  const after = url.searchParams.get('after');
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { shares: null, error: null };
  try {
    const page = { limit: SHARED_BY_ME_PAGE, ...(after && { after }) };
    return { shares: await bridge.invoke('library:sharedByMe', page), error: null };
  } catch (failure) {
    return { shares: null, error: failureText(failure) };
  }
}
