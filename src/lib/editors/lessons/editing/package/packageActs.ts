import { toast } from '@dovrane/ui';
import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';
import { downloadBytes } from '#lib/core/downloadBytes.ts';
import { pickFiles } from '#lib/core/pickFiles.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { openPackage } from './openPackage.ts';
import { Refused } from './refused.ts';
import { writePackage } from './writePackage.ts';

/** Has the person choose a .dvf file, and puts its lesson in the place of the open one. */
export async function takeIn(place: Parameters<typeof openPackage>[1]): Promise<void> {
  const [file] = await pickFiles('.dvf', { multiple: false });
  if (!file) return;
  try {
    await openPackage(new Uint8Array(await file.arrayBuffer()), place);
    toast(t('lessonActs.opened'));
  } catch (error) {
    console.warn('[lessons] a .dvf file was not opened:', error);
    toast(t('lessonActs.openFailed'), 'bad', undefined, { detail: detailOf(error) });
  }
}

/** Saves the lesson as a .dvf file. */
export async function takeAlong(flow: Stored, files: Pick<AssetStore, 'readAsset'>): Promise<void> {
  try {
    const { bytes, name, media } = await writePackage(flow, files);
    downloadBytes(bytes, name, 'application/vnd.dovrane.dvf+zip');
    const [none, one] = [t('lessonActs.saved'), t('lessonActs.savedWithOne')];
    toast([none, one][media] ?? t('lessonActs.savedWithMany', { count: media }));
  } catch (error) {
    console.warn('[lessons] a .dvf file was not saved:', error);
    toast(t('lessonActs.saveFailed'), 'bad', undefined, { detail: detailOf(error) });
  }
}

const detailOf = (error: unknown) =>
  error instanceof Refused ? error.message : failureText(error);
