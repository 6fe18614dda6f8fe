import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { moveQuestion, trashQuestion, type PendingTrash } from './actQuestions.ts';
import type { ActTarget } from './picked.ts';
import { runBulkAct } from './runBulkAct.ts';

/** Asks before things go to the trash, and counts meanwhile what goes with them. */
export async function askTrash(target: ActTarget): Promise<void> {
  const asked: PendingTrash = { ...target, total: target.n, shared: 0, holds: false };
  trashQuestion.open(asked);
  if (!hasBridge()) return;
  try {
    const counts = await Promise.all(
      target.select.map((select) =>
        getBridge().invoke('library:trashSelection', { select, dryRun: true }),
      ),
    );
    // The person may have answered, and be asked about something else by now.
    if (trashQuestion.currentPayload() !== asked) return;
    const sum = (of: (one: (typeof counts)[number]) => number) =>
      counts.reduce((before, one) => before + of(one), 0);
    const total = sum(({ count }) => count.artifacts + count.folders);
    const chosen = sum((one) => one.chosen.artifacts + one.chosen.folders);
    const shared = sum((one) => one.shared ?? 0);
    trashQuestion.open({ ...asked, total, shared, holds: total > chosen });
  } catch {
    // The question stands without these figures.
  }
}

export function trashChosen({ select, onkept }: ActTarget): Promise<void> {
  trashQuestion.close();
  return runBulkAct({
    select,
    onkept,
    call: (bridge, part) => bridge.invoke('library:trashSelection', { select: part }),
    done: (n) => translate('library.deleted', { n }),
    whole: (n) => translate('library.deletedWhole', { n }),
    failed: translate('toasts.deleteFailed'),
  });
}

/** Null is the root, and `into` how the person knows the place. */
export function moveChosen(
  { select, onkept }: ActTarget,
  targetFolderId: string | null,
  into: string,
): Promise<void> {
  moveQuestion.close();
  return runBulkAct({
    select,
    onkept,
    call: (bridge, part) =>
      bridge.invoke('library:moveSelection', { select: part, targetFolderId }),
    done: (n) => translate('library.moved', { n, into }),
    failed: translate('toasts.moveFailed'),
  });
}

export function pinChosen({ select, onkept }: ActTarget, pinned: boolean): Promise<void> {
  return runBulkAct({
    select,
    onkept,
    call: (bridge, part) => bridge.invoke('library:pinSelection', { select: part, pinned }),
    done: (n) => translate(pinned ? 'library.pinnedMany' : 'library.unpinnedMany', { n }),
    failed: translate('library.pinFailed'),
  });
}
