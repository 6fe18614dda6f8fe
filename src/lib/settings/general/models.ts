import { MODEL_SLOTS } from '#lib/bridge/settings/configStore.ts';
import { CALIBRES, calibreModelName } from '#lib/core/calibres.ts';
import { t } from '#lib/core/translate.svelte.ts';

/** The models to choose from; one that is chosen already stays in the list. */
export function modelOptions(offered: readonly string[], chosen: string) {
  const models = offered.length > 0 ? offered : MODEL_SLOTS;
  return [...new Set([...models, chosen])].map((value) => ({ value, label: modelLabel(value) }));
}

/** The name that the composer gives it too; another model, such as "dovrane-old", reads as "Dovrane Old". */
export function modelLabel(model: string): string {
  const tier = CALIBRES.find((calibre) => calibreModelName(calibre) === model);
  if (tier) return t(`chat.composer.calibre.${tier}`);
  return model
    .split('-')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');
}
