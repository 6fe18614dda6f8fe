import { currentLocale, t } from '#lib/core/translate.svelte.ts';
import { dayText, joined } from '#lib/goals/trackTexts.ts';
import type { ProgramSession } from '../records.ts';

/** "Version 2 · all together · from 11 Jan · until 7 Mar" */
export const sessionFacts = ({ version, mode, startsOn, endsOn }: ProgramSession): string =>
  joined([
    t('programs.versionPublished', { n: version.number }),
    t(`programs.sessions.mode.${mode}`),
    t('programs.sessions.from', { date: dayText(startsOn, currentLocale()) }),
    endsOn !== null && t('programs.sessions.until', { date: dayText(endsOn, currentLocale()) }),
  ]);
