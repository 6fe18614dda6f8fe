import type { ProgramSpec } from '@dovrane/engines/goals/programSpec.ts';
import { formatNumber } from '#lib/core/numberTexts.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { SessionAggregate } from '../../records.ts';

/** A figure that is null is withheld: nobody knows it, and it is not nothing. */
export interface Figure {
  key: string;
  label: string;
  value: string | null;
}

export const shareText = (share: number | null, locale: string): string | null =>
  share === null
    ? null
    : formatNumber(share, locale, { style: 'percent', maximumFractionDigits: 0 });

export const numberText = (
  number: number | null,
  locale: string,
  maximumFractionDigits = 1,
): string | null =>
  number === null ? null : formatNumber(number, locale, { maximumFractionDigits });

/** How many were invited, came, are active and left. */
export function insightsFigures(
  t: Translate,
  { invited, joined, activeLast7Days, left }: SessionAggregate,
  locale: string,
): Figure[] {
  const whole = (number: number | null) => numberText(number, locale, 0);
  return [
    { key: 'invited', label: t('programs.insights.invited'), value: whole(invited) },
    { key: 'joined', label: t('programs.insights.joined'), value: whole(joined) },
    {
      key: 'activeLast7',
      label: t('programs.insights.activeLast7'),
      value: whole(activeLast7Days),
    },
    { key: 'left', label: t('programs.insights.left'), value: whole(left) },
  ];
}

/** How many figures are withheld, at any depth. That no week stands out is a figure too. */
export function countWithheld(figures: unknown): number {
  if (figures === null) return 1;
  if (typeof figures !== 'object') return 0;
  return Object.entries(figures ?? {}).reduce(
    (sum, [name, member]) => sum + (name === 'mostSkippedWeek' ? 0 : countWithheld(member)),
    0,
  );
}

/** How an item of a track is called, in the version that the figures are about. */
export function itemLabel(spec: ProgramSpec | null, trackKey: string, itemKey: string): string {
  const track = spec?.tracks.find(({ key }) => key === trackKey);
  const items = track && 'items' in track ? track.items : [];
  const item = items.find(({ key }) => key === itemKey);
  return item && 'label' in item ? item.label : itemKey;
}

export const deckLabel = (spec: ProgramSpec | null, deckKey: string): string =>
  spec?.decks.find(({ key }) => key === deckKey)?.name ?? deckKey;
