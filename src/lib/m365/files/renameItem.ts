import { invalidate } from '$app/navigation';
import { toast } from '@dovrane/ui';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureReason } from '#lib/bridge/failures/failure.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { DEP_M365_FILES } from '#lib/core/loadKeys.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import type { Deletable } from './deletion/deleteMicrosoftItems.ts';
import { maskModifiedBy, type ListedItem } from '../m365Sharing.ts';
import { M365_KEPT_REASONS, M365_REFUSAL_REASONS } from '../records.ts';
import { refusalWords } from '../refusalWords.ts';

/** What no name may hold there. */
const REFUSED_MARKS = '" * : < > ? / \\ |';

/** Gives an item another name; null when it keeps the old one, and the person is told why. */
export async function renameItem(item: Deletable, name: string): Promise<ListedItem | null> {
  const { driveId, itemId, eTag } = item;
  try {
    const renamed = await getBridge().invoke('m365:renameItem', { driveId, itemId, eTag, name });
    // The answer need not say who else has it.
    return { ...maskModifiedBy(renamed), shared: item.shared };
  } catch (failure) {
    toast(translate('library.renameFailed'), 'bad', undefined, { detail: whyOf(failure) });
    // It can only be changed as it is now.
    if (failureReason(failure) === 'changed') void invalidate(DEP_M365_FILES, true);
    return null;
  }
}

function whyOf(failure: unknown): string {
  const reason = failureReason(failure);
  if (reason === 'name_taken') return translate('artifacts.microsoft.nameTaken');
  if (reason === 'name_invalid') {
    return translate('artifacts.microsoft.nameInvalid', { marks: REFUSED_MARKS });
  }
  const kept = M365_KEPT_REASONS.find((one) => one === reason);
  if (kept) return translate(`artifacts.microsoft.renameWhy.${kept}`);
  const refused = M365_REFUSAL_REASONS.find((one) => one === reason);
  return refused ? translate(refusalWords(refused)) : failureText(failure);
}
