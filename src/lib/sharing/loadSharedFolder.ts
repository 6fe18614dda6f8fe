import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_LIBRARY } from '#lib/core/loadKeys.ts';
import { raiseLoadFailure } from '#lib/loading/pageError.ts';
import { readSharedFolder } from './accessChannels.ts';
import type { SharedFolderView } from './channels.ts';

export interface SharedFolderData {
  view: SharedFolderView | null;
  failed: boolean;
}

type Load = Pick<LoadEvent<{ id: string }>, 'params' | 'fetch' | 'depends'>;

export async function loadSharedFolder({
  params,
  fetch,
  depends,
}: Load): Promise<SharedFolderData> {
  depends(DEP_LIBRARY);
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { view: null, failed: false };
  const { err, res } = await readSharedFolder(params.id, bridge);
  if (err) {
    raiseLoadFailure('folder', err);
    return { view: null, failed: true };
  }
  return { view: res, failed: false };
}
