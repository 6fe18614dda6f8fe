import { bringTexts } from '#lib/core/translate.svelte.ts';

/** The panel with all that it says, for whoever first asks for the properties of a block. */
export async function loadProperties() {
  const [{ default: BlockProperties }, { panelTexts }, { blockTexts }] = await Promise.all([
    import('./BlockProperties.svelte'),
    import('./panelTexts.ts'),
    import('../blockEditors/texts/blockTexts.ts'),
  ]);
  await bringTexts(panelTexts, ...blockTexts);
  return BlockProperties;
}
