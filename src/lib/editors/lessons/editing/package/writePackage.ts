import { filesOfLesson } from '@dovrane/engines/lessons/flow/files.ts';
import { metaOfFlow, writeFlowPackage } from '@dovrane/engines/lessons/flow/flowPackage.ts';
import { textIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { LESSON_FOLDER } from '#lib/bridge/wire/lessonFiles.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { Refused } from './refused.ts';

/** A lesson with all that it shows, to go on with elsewhere: nothing in it tells what was deleted. */
export async function writePackage(flow: Stored, files: Pick<AssetStore, 'readAsset'>) {
  const assets = await Promise.all(
    Array.from(filesOfLesson(flow), async (path) => {
      const bytes = await files.readAsset(LESSON_FOLDER + path);
      if (!bytes) throw new Refused(t('lessonActs.missing', { path }));
      return { path, bytes };
    }),
  );
  const meta = { ...metaOfFlow(flow), locale: textIn(flow['locale'], 'fr') };
  const title = textIn(flow['slug']) || textIn(flow['title']);
  return {
    bytes: writeFlowPackage(flow, meta, assets),
    name: `${title.replaceAll(/[/\\:*?"<>|]+/g, ' ').trim() || 'flow'}.dvf`,
    media: assets.length,
  };
}
