import { MODEL_SLOTS } from '#lib/bridge/settings/configStore.ts';

/** The models to choose from; one that is chosen already stays in the list. */
export function modelOptions(offered: readonly string[], chosen: string) {
  const models = offered.length > 0 ? offered : MODEL_SLOTS;
  return [...new Set([...models, chosen])].map((value) => ({ value, label: modelLabel(value) }));
}

/** "dovrane-flash" reads as "Dovrane Flash". */
export function modelLabel(model: string): string {
  return model
    .split('-')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');
}
