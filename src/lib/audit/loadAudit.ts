import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { loadErrorText } from '#lib/loading/loadFailure.ts';
import { raiseLoadFailure } from '#lib/loading/pageError.ts';
import type { AuditRecord } from './auditRecord.ts';

export interface AuditPageData {
  id: string;
  record: AuditRecord | null;
  error: string | null;
}

type Ask = (bridge: NonNullable<ReturnType<typeof loadBridge>>) => Promise<AuditRecord>;

/** A sheet stays as it was signed: nothing loads it again. */
export async function loadAudit(
  { fetch }: Pick<LoadEvent, 'fetch'>,
  kind: 'campaign' | 'checkpoint',
  id: string,
  ask: Ask,
): Promise<AuditPageData> {
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { id, record: null, error: null };
  try {
    return { id, record: await ask(bridge), error: null };
  } catch (failure) {
    raiseLoadFailure(kind, failure);
    return { id, record: null, error: loadErrorText(failure) };
  }
}
