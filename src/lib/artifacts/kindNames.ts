import { areasWithKinds } from '#lib/area/kinds.ts';
import { bringTexts, hasTranslation } from '#lib/core/translate.svelte.ts';
import { artifacts } from './area.ts';

/** Fetches what artefacts of all kinds are called. A kind may bring its name in the texts of its own area. */
export async function bringKindNames(): Promise<void> {
  await bringTexts(artifacts.texts);
  const others = areasWithKinds().filter(({ kinds = [] }) =>
    kinds.some(({ labelKey }) => !hasTranslation(labelKey)),
  );
  await bringTexts(...others.map(({ texts }) => texts));
}
