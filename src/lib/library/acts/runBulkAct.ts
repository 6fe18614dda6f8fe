import { toast } from '@dovrane/ui';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { onRefresh } from '#lib/bridge/live/hub.ts';
import { queueLiveInvalidation } from '#lib/bridge/live/invalidationQueue.ts';
import { DEP_LIBRARY } from '#lib/core/loadKeys.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { within } from '#lib/core/within.ts';
import { refusedSummary, undoAction } from '../actReport.ts';
import type { BulkActionResult, LibrarySelection } from '../listing.ts';
import { folderRowKey } from '../selection.ts';
import { rememberUndo } from './lastUndo.ts';
import type { ActTarget } from './picked.ts';

/** The service tells of the same change: what it makes stale is read once for both. Never takes long. */
export async function refreshLibrary(): Promise<void> {
  const refreshed = Promise.withResolvers<void>();
  const stop = onRefresh(DEP_LIBRARY, refreshed.resolve);
  queueLiveInvalidation([DEP_LIBRARY]);
  await within(LONGEST_REFRESH_MS, refreshed.promise);
  stop();
}

const LONGEST_REFRESH_MS = 3_000;

interface BulkAct extends Pick<ActTarget, 'select' | 'onkept'> {
  call: (bridge: Bridge, select: LibrarySelection) => Promise<BulkActionResult>;
  /** Says how many went. */
  done: (n: number) => string;
  /** Says how many these are with all that was in their folders, where the question named that many. */
  whole?: (n: number) => string;
  failed: string;
}

/** Carries an act out, tells what came of it, and offers to take it back. */
export async function runBulkAct({
  select,
  call,
  done,
  whole,
  failed,
  onkept,
}: BulkAct): Promise<void> {
  if (!hasBridge()) return;
  try {
    const result = await callForEach(select, (part) => call(getBridge(), part));
    onkept?.(keptKeys(result));
    await refreshLibrary();
    const n = bothOf(result.chosen);
    const undo = rememberUndo(undoAction(result, refreshLibrary, translate));
    const all = bothOf(result.count);
    const details = [all > n && whole?.(all), refusedSummary(result, translate)];
    const detail = details.filter(Boolean).join(' ') || undefined;
    toast(n > 0 ? done(n) : failed, n > 0 ? 'good' : 'bad', undo, { detail });
  } catch (failure) {
    toast(failed, 'bad', undefined, { detail: failureText(failure) });
  }
}

type WholeResult = BulkActionResult & { undoFirst: readonly string[] };

/** A choice of very many rows goes out in several parts, and is one act to the person. */
export async function callForEach(
  select: readonly LibrarySelection[],
  call: (part: LibrarySelection) => Promise<BulkActionResult>,
): Promise<WholeResult> {
  let whole: WholeResult | undefined;
  for (const part of select) {
    const result = await call(part);
    whole = whole ? joined(whole, result) : { ...result, undoFirst: [] };
  }
  if (!whole) throw new Error('The act is for nothing.');
  return whole;
}

function joined(before: WholeResult, now: BulkActionResult): WholeResult {
  const undo = now.undo ?? before.undo;
  return {
    count: sum(before.count, now.count),
    chosen: sum(before.chosen, now.chosen),
    shared: before.shared === null ? now.shared : before.shared + (now.shared ?? 0),
    refused: {
      total: before.refused.total + now.refused.total,
      rows: [...before.refused.rows, ...now.refused.rows],
    },
    undo,
    undoFirst:
      before.undo && before.undo !== undo
        ? [before.undo.id, ...before.undoFirst]
        : before.undoFirst,
  };
}

type Counts = BulkActionResult['count'];

const bothOf = ({ artifacts, folders }: Counts) => artifacts + folders;

const sum = (one: Counts, other: Counts): Counts => ({
  artifacts: one.artifacts + other.artifacts,
  folders: one.folders + other.folders,
});

/** How a list names the rows that stayed as they were. */
export const keptKeys = ({ refused }: BulkActionResult) =>
  refused.rows.map(({ kind, id }) => (kind === 'folder' ? folderRowKey(id) : id));
