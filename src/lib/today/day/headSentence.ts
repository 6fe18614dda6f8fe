import { formatLocale } from '@dovrane/ui/dates/formatLocale.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { DayState } from './dayState.ts';

interface Told {
  state: DayState;
  left: number;
  done: number;
  /** The time of the next thing in the agenda, as it is written. */
  next: string | null;
  drafts: number;
  /** Conversations in which an agent asks something. */
  asking: number;
}

/** More than that is no sentence any more. */
const MOST = 3;

/** How the day stands, in one sentence. */
export function headSentence(t: Translate, locale: string, told: Told): string {
  const { state, left, done, next, drafts, asking } = told;
  if (state === 'blank') return t('today.hub.sentence.blank');
  const parts = [
    left > 0 &&
      (done > 0
        ? t('today.hub.sentence.thingsLeft', { n: left })
        : t('today.hub.sentence.things', { n: left })),
    next !== null && t('today.hub.sentence.next', { at: next }),
    drafts > 0 && t('today.hub.sentence.drafts', { n: drafts }),
    asking > 0 && t('today.hub.sentence.asking', { n: asking }),
  ].filter((part) => part !== false);
  if (parts.length === 0)
    return t(state === 'allDone' ? 'today.hub.sentence.allDone' : 'today.hub.sentence.free');
  const list = new Intl.ListFormat(formatLocale(locale), { type: 'conjunction' });
  return `${upperFirst(list.format(parts.slice(0, MOST)), locale)}.`;
}

export const upperFirst = (text: string, locale: string): string =>
  text.slice(0, 1).toLocaleUpperCase(locale) + text.slice(1);
