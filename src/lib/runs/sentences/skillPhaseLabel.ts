/*
 * Words the current phase of a skill in a given language, with its progress and host where known.
 * Phases without a text are left out.
 */
import { dynamicTextIn, hasTextIn } from '@dovrane/ui/languages/lookup.ts';
import { formatNumber } from '#lib/core/numberTexts.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import type { SkillPhase } from '#lib/bridge/runEvents/skillPhase.ts';
import { hostName } from './hostName.ts';

export interface PhaseLabel {
  label: string;
  /** How far it has come: "3 / 10 pages". */
  detail?: string;
  host?: string;
}

/** Says what a skill is doing; null for a phase that has no text. */
export function skillPhaseLabel(skillPhase: SkillPhase, locale: string): PhaseLabel | null {
  const { phase, phaseKey, host } = skillPhase;
  // A declared phase brings its own text key; for the others the key is built from the phase's
  // name.
  const key = phase === 'declared' ? phaseKey : `skill.phase.${phase}`;
  // The key is only known at run time, so its text is looked for before it is used.
  if (key === undefined || !hasTextIn(locale, key)) return null;
  const detail = detailOf(skillPhase, locale);
  return {
    label: dynamicTextIn(locale, key),
    ...(detail !== undefined && { detail }),
    ...(host !== undefined && { host: hostName(host) }),
  };
}

function detailOf({ unit, done, total, tokens }: SkillPhase, locale: string): string | undefined {
  const counted = (name: NonNullable<typeof unit>, n: number) =>
    textIn(locale, `skill.unit.${name}`, { n: formatNumber(n, locale) });
  // 3 done of 10 pages gives "3 / 10 pages"; without a total, just the pages done.
  if (unit !== undefined && done !== undefined) {
    return total === undefined
      ? counted(unit, done)
      : `${formatNumber(done, locale)} / ${counted(unit, total)}`;
  }
  // Zero tokens say nothing, like none given.
  return tokens ? counted('tokens', tokens) : undefined;
}
