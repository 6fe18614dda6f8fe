import { artifacts } from '#lib/artifacts/area.ts';
import { depSharedLink } from '#lib/core/loadKeys.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { files } from '#lib/files/area.ts';
import { sharing } from '#lib/sharing/area.ts';
import { readSharedLink } from '#lib/sharing/readSharedLink.ts';
import { shellTexts } from '#lib/shell/texts.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = async ({ params: { code }, fetch, depends }) => {
  depends(depSharedLink(code));
  const [link] = await Promise.all([
    readSharedLink(code, fetch),
    bringTexts(shellTexts, sharing.texts, artifacts.texts, files.texts),
  ]);
  return { link };
};
