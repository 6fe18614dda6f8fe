import { bringTexts } from '#lib/core/translate.svelte.ts';

/** It speaks as the editors of blocks do. */
export async function loadMediaPane() {
  const [{ default: pane }, { blockTexts }] = await Promise.all([
    import('./MediaPane.svelte'),
    import('../../blockEditors/texts/blockTexts.ts'),
  ]);
  await bringTexts(...blockTexts);
  return pane;
}
