import { agent } from '@dovrane/ui/icons/roles.ts';
import type { DraftOptions } from '#lib/bridge/channels/drafts.ts';
import { DEFAULT_EFFORT, EFFORT_LEVELS } from '#lib/bridge/channels/turnSettings.ts';
import { CALIBRES, calibreModelName, type Calibre } from '#lib/core/calibres.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type { CalibreOffer } from '#lib/settings/calibres.ts';

/**
 * The menu of the composer's bar in which a person picks the model, and how long it may think.
 * `preferred` is the model that their settings name; empty for none.
 */
export function modelWork(
  offers: readonly CalibreOffer[],
  preferred: string,
  { calibre, effort }: DraftOptions,
  choose: (choice: Partial<DraftOptions>) => void,
) {
  const tiers = CALIBRES.filter((tier) => offers.some(({ id }) => isOf(tier, id)));
  const usual = offers.find(({ isDefault }) => isDefault)?.id;
  // One that is not offered asks the usual model.
  const current =
    tiers.find((tier) => tier === calibre) ??
    tiers.find((tier) => isOf(tier, preferred)) ??
    tiers.find((tier) => isOf(tier, usual));
  const model = current && offers.find(({ id }) => isOf(current, id))?.model;
  const models = {
    title: t('chat.composer.model'),
    choices: tiers.map((tier) => ({
      id: tier,
      label: t(`chat.composer.calibre.${tier}`),
      checked: tier === current,
    })),
    onChoose: (id: string) => choose({ calibre: CALIBRES.find((tier) => tier === id) ?? null }),
  };
  const efforts = {
    title: t('chat.composer.effort'),
    choices: EFFORT_LEVELS.map((level) => ({
      id: level,
      label: t(`chat.composer.effortLevel.${level}`),
      checked: level === (effort ?? DEFAULT_EFFORT),
    })),
    onChoose: (id: string) =>
      choose({ effort: EFFORT_LEVELS.find((level) => level === id) ?? null }),
  };
  const word = current
    ? t('chat.composer.chosenModel', { model: nameOf(current) })
    : t('chat.composer.model');
  return {
    icon: agent,
    word,
    label: model ? `${word} · ${model}` : word,
    // Where all would ask the same model, there is none to pick.
    sections: tiers.length > 1 ? [models, efforts] : [efforts],
  };
}

function isOf(tier: Calibre, model: string | undefined): boolean {
  return model === tier || model === calibreModelName(tier);
}

function nameOf(tier: Calibre): string {
  return tier.charAt(0).toUpperCase() + tier.slice(1);
}
