import { toast, type ToastAction } from '@dovrane/ui';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import type { PlainTextKey, Translate } from '#lib/core/texts/dictionary.ts';
import type { BulkActionResult, RefusalReason } from './listing.ts';

/** What a person reads of an act on a choice: what stayed and why, and the way back. */

const WHY_KEPT: Readonly<Record<RefusalReason, PlainTextKey>> = {
  not_found: 'library.keptNotFound',
  project_differs: 'library.keptProject',
  under_itself: 'library.keptUnderItself',
  folder_not_pinnable: 'library.keptNoPin',
  restore_window_passed: 'library.keptTooLate',
};

/** Names one of the items that an act left as they were, and says why; null when it left none. */
export function refusedSummary(
  { refused }: Pick<BulkActionResult, 'refused'>,
  t: Translate,
): string | null {
  const [first] = refused.rows;
  if (refused.total === 0 || !first) return null;
  const name = first.name ?? t('common.file');
  return t('library.kept', { n: refused.total, name, why: t(WHY_KEPT[first.reason]) });
}

/**
 * Takes an act back, for the toast that tells of it; `refresh` brings the page up to date. One that went out in several
 * parts comes back as one.
 */
export function undoAction(
  { undo, undoFirst = [] }: Pick<BulkActionResult, 'undo'> & { undoFirst?: readonly string[] },
  refresh: () => unknown,
  t: Translate,
): ToastAction | undefined {
  if (!undo) return undefined;
  const ids = [...undoFirst, undo.id];
  return { label: t('library.undo'), run: () => void takeBack(ids, refresh, t) };
}

async function takeBack(
  ids: readonly string[],
  refresh: () => unknown,
  t: Translate,
): Promise<void> {
  try {
    let [n, left] = [0, 0];
    for (const id of ids) {
      const { chosen, stayed } = await getBridge().invoke('library:undo', { id });
      n += chosen.artifacts + chosen.folders;
      left += stayed;
    }
    await refresh();
    const detail = left > 0 ? t('library.undoStayed', { n: left }) : undefined;
    toast(t('library.undone', { n }), 'good', undefined, { detail });
  } catch (failure) {
    toast(t('library.undoFailed'), 'bad', undefined, { detail: failureText(failure) });
  }
}
