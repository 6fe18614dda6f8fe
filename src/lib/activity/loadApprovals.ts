import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_APPROVALS } from '#lib/core/loadKeys.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import { gatherPages, pageEndOf } from '#lib/loading/paging.ts';
import type { Approval } from './records.ts';

export interface ApprovalsData {
  approvals: Approval[];
  total: number;
  error: string | null;
}

export const APPROVALS_STEP = 50;
export const APPROVALS_MAX = 2000;
const APPROVALS_BATCH = 200;

export async function loadApprovals({
  url,
  fetch,
  depends,
}: Pick<LoadEvent, 'url' | 'fetch' | 'depends'>): Promise<ApprovalsData> {
  depends(DEP_APPROVALS);
  await bridgeReady;
  const none = { approvals: [], total: 0, error: null };
  const bridge = loadBridge(fetch);
  if (!bridge) return none;
  try {
    const { rows, last } = await gatherPages(
      async (limit, after) => {
        const asked = after === undefined ? { limit } : { limit, after };
        const { approvals, ...page } = await bridge.invoke('approvals:page', asked);
        return { ...page, rows: approvals };
      },
      pageEndOf(url, APPROVALS_STEP, APPROVALS_MAX),
      APPROVALS_BATCH,
    );
    return { approvals: rows, total: last.total, error: null };
  } catch (failure) {
    return { ...none, error: loadErrorText(failure) };
  }
}
