import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { failureKind, needsThePerson } from '#lib/bridge/failures/failure.ts';
import { m365ItemKey } from '#lib/bridge/wire/m365ItemKey.ts';
import type { ListedItem } from '../../m365Sharing.ts';
import { M365_DELETE_BATCH, M365_KEPT_REASONS } from '../../records.ts';

export interface KeptItem {
  key: string;
  name: string;
  /** One of the service's, or "sign_in" when this page is signed out. */
  reason: string;
}

export interface DeletionOutcome {
  /** Keys, as those of the kept ones. */
  deleted: string[];
  kept: KeptItem[];
  recycleBinUrl: string | null;
}

export interface Deletable extends ListedItem {
  eTag: string;
}

/** Whether an item of a listing can be deleted and renamed from here. */
export function isDeletable(item: ListedItem, listedDrive: string | null): item is Deletable {
  return item.eTag !== null && item.driveId === listedDrive;
}

interface Watch {
  /** Is told how many were dealt with so far. */
  onProgress?: (done: number) => void;
  /** Ends the run after the batch that is under way; the rest is neither deleted nor kept. */
  signal?: AbortSignal;
}

/** Puts items into the bin, a few at a time, and says which ones stay and why. */
export async function deleteMicrosoftItems(
  { invoke }: Pick<Bridge, 'invoke'>,
  items: readonly Deletable[],
  { onProgress, signal }: Watch = {},
): Promise<DeletionOutcome> {
  const outcome: DeletionOutcome = { deleted: [], kept: [], recycleBinUrl: null };
  const keep = (left: readonly Deletable[], reason: string) =>
    outcome.kept.push(...left.map((item) => ({ key: m365ItemKey(item), name: item.name, reason })));

  for (let start = 0; start < items.length; start += M365_DELETE_BATCH) {
    if (signal?.aborted) break;
    const batch = items.slice(start, start + M365_DELETE_BATCH);
    const answer = await deleteBatch(invoke, batch);
    if ('failure' in answer) {
      keep(items.slice(start), answer.failure);
      break;
    }
    const reasons = new Map(answer.kept.map((kept) => [m365ItemKey(kept), kept.reason]));
    const gone = batch.map(m365ItemKey).filter((key) => !reasons.has(key));
    for (const item of batch) {
      const reason = reasons.get(m365ItemKey(item));
      if (reason) keep([item], reason);
    }
    outcome.deleted.push(...gone);
    outcome.recycleBinUrl ??= answer.recycleBinUrl;
    onProgress?.(start + batch.length);
    const stop = answer.kept.find(({ reason }) => stopsRun(reason));
    if (stop) {
      keep(items.slice(start + batch.length), stop.reason);
      break;
    }
  }
  return outcome;
}

/** After a lost answer the batch is sent once more: what has gone already counts as deleted. */
async function deleteBatch(invoke: Bridge['invoke'], batch: readonly Deletable[]) {
  const items = batch.map(({ driveId, itemId, eTag }) => ({ driveId, itemId, eTag }));
  for (let isRepeated = false; ; isRepeated = true) {
    try {
      return await invoke('m365:deleteItems', { items });
    } catch (failure) {
      const isSignedOut = failureKind(failure) === 'unauthorized' || needsThePerson(failure);
      if (isSignedOut) return { failure: 'sign_in' };
      if (isRepeated) return { failure: 'unavailable' };
    }
  }
}

/** What is not about one item holds for all that follow. */
const stopsRun = (reason: string) => !M365_KEPT_REASONS.some((one) => one === reason);
