import { basenameOf, toast } from '@dovrane/ui';
import { saveFileAs } from '#lib/bridge/files/fileOperations.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type { FilePlace } from './markdown/onFileChange.ts';

/** Where no link can download a file, the host asks where to keep it. */
export async function keepFile({ threadId, path }: FilePlace): Promise<void> {
  try {
    const answer = await saveFileAs(path, basenameOf(path), threadId);
    if (!answer.ok) throw new Error(answer.error);
    if (answer.cancelled) toast(t('toasts.downloadCancelled'), 'info');
    else toast(t('toasts.downloaded', { path: answer.destPath ?? basenameOf(path) }), 'good');
  } catch (failure) {
    console.warn('[markdown-viewer] download', failure);
    toast(t('fileViewer.downloadFailed'), 'bad');
  }
}
