import { updated } from '$app/state';
import { toast } from '@dovrane/ui';
import { translate } from '#lib/core/translate.svelte.ts';

/**
 * Says that the code of what a person asked for did not come. Once the service has a newer version of
 * the page it never will: then the page has to be loaded anew.
 */
export async function tellLostPart(): Promise<void> {
  const isOld = await updated.check();
  const reload = { label: translate('common.reload'), run: () => location.reload() };
  toast(translate('common.loadFailed'), 'bad', isOld ? reload : undefined);
}
