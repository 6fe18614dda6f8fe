import { toast } from '@dovrane/ui';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import type { FileWrite } from '#lib/bridge/channels/threadFiles.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { pageZone } from '#lib/bridge/loads/zone.ts';
import { zonedShortDateTime } from '#lib/core/dates/dateTexts.ts';
import { currentLocale, t } from '#lib/core/translate.svelte.ts';

export const timeOf = ({ createdAt }: FileWrite): string =>
  zonedShortDateTime(Date.parse(createdAt), currentLocale(), pageZone());

/** Who has written, or with what. */
export function writerOf({ role, label }: FileWrite): string {
  return role === 'user_edit' ? t('mdv.userEdit') : label || role || t('mdv.agentWrite');
}

/** The text as a write has left it; undefined, and a toast says why, when it cannot be had. */
export async function readRevision({ opId }: FileWrite): Promise<string | undefined> {
  try {
    return (await getBridge().invoke('file:readLineageEntry', { opId })).content;
  } catch (failure) {
    toast(failureText(failure), 'bad');
    return undefined;
  }
}
