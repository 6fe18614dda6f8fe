import { toast } from '@dovrane/ui';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { rememberUndo } from '../acts/lastUndo.ts';
import { callForEach, keptKeys, refreshLibrary } from '../acts/runBulkAct.ts';
import { refusedSummary, undoAction } from '../actReport.ts';
import type { BulkActionResult, LibrarySelection, RefusalReason } from '../listing.ts';

/** What of the trash an act is for. */
export interface TrashTarget {
  select: readonly LibrarySelection[];
  n: number;
  /** The name, where it is a single thing. */
  title: string | undefined;
}

export function restoreRefusalKey(reason: RefusalReason) {
  if (reason === 'restore_window_passed') return 'artifacts.restoreTooLate';
  return reason === 'not_found' ? 'artifacts.restoreNotFound' : 'artifacts.restoreFailed';
}

/** Brings things back to where they were. Answers the keys of those that stay in the trash. */
export async function restoreChosen({ select, title }: TrashTarget): Promise<string[]> {
  const failed =
    title === undefined
      ? translate('artifacts.restoreFailedMany')
      : translate('artifacts.restoreFailed', { title });
  try {
    const result = await callForEach(select, (part) =>
      getBridge().invoke('library:restoreSelection', { select: part }),
    );
    await refreshLibrary();
    tellRestored(result, title, failed);
    return keptKeys(result);
  } catch (failure) {
    toast(failed, 'bad', undefined, { detail: failureText(failure) });
    return [];
  }
}

function tellRestored(result: BulkActionResult, title: string | undefined, failed: string) {
  const [refused] = result.refused.rows;
  if (title !== undefined && refused) {
    toast(translate(restoreRefusalKey(refused.reason), { title }), 'bad');
    return;
  }
  const n = result.chosen.artifacts + result.chosen.folders;
  const done =
    title === undefined
      ? translate('artifacts.restoredMany', { n })
      : translate('artifacts.restored', { title });
  toast(
    n > 0 ? done : failed,
    n > 0 ? 'good' : 'bad',
    rememberUndo(undoAction(result, refreshLibrary, translate)),
    { detail: refusedSummary(result, translate) ?? undefined },
  );
}

/** Deletes for good; it rejects where nothing came of it, for the question that was asked before. */
export async function purgeChosen({ select }: TrashTarget): Promise<void> {
  const result = await callForEach(select, (part) =>
    getBridge().invoke('library:purgeSelection', { select: part }),
  );
  await refreshLibrary();
  const n = result.chosen.artifacts + result.chosen.folders;
  toast(
    n > 0 ? translate('library.purged', { n }) : translate('library.purgeFailed'),
    n > 0 ? 'good' : 'bad',
    undefined,
    { detail: refusedSummary(result, translate) ?? undefined },
  );
}
