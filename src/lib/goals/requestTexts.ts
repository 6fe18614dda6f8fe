import type { PersonalGoal } from '@dovrane/engines/goals/records.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';

// What people say to their coach at the press of a button. The id tells the coach which goal is meant.

type Named = Pick<PersonalGoal, 'id' | 'title'>;

export const planRequestText = (t: Translate, { id, title }: Named): string =>
  t('personalGoals.planRequest', { id, title });

export const replanRequestText = (t: Translate, { id, title }: Named): string =>
  t('personalGoals.replanRequest', { id, title });

/** For an ordinary conversation, where there is no coach. */
export function planFallbackText(
  t: Translate,
  { id, title, detail = '' }: Named & Pick<PersonalGoal, 'detail'>,
  deadline: string | null,
): string {
  const said = { id, title, detail, deadline: deadline ?? '' };
  if (detail && deadline) return t('personalGoals.planFallbackDetailDeadline', said);
  if (detail) return t('personalGoals.planFallbackDetail', said);
  return deadline
    ? t('personalGoals.planFallbackDeadline', said)
    : t('personalGoals.planFallback', said);
}
