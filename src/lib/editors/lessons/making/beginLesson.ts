import { toast } from '@dovrane/ui';
import { open } from '#lib/area/open.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { currentLocale, t } from '#lib/core/translate.svelte.ts';

/** Makes a lesson from a template, and opens it. */
export async function beginLesson(template: string): Promise<void> {
  try {
    const title = t('artifacts.untitledFlow');
    const wish = { kind: 'dvf', template, title, language: currentLocale() };
    const { id } = await getBridge().invoke('artifact:create', wish);
    await open({ kind: 'artifact', id });
  } catch (failure) {
    toast(t('toasts.createFailed'), 'bad', undefined, { detail: failureText(failure) });
  }
}
