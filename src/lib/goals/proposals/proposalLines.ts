import { trackRhythm } from '@dovrane/engines/goals/contract.ts';
import { addDays, mondayOf } from '@dovrane/engines/goals/days.ts';
import type { GoalTrack, PlanChange } from '@dovrane/engines/goals/records.ts';
import * as v from 'valibot';
import { formatNumber } from '#lib/core/numberTexts.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { rhythmText } from '../summaries/rhythmText.ts';
import { dayText } from '../summaries/written.ts';

export interface ProposalPart {
  label?: string;
  before: string;
  after: string;
}
export interface ProposalLine {
  subject: string;
  parts: ProposalPart[];
}

const PARTS = ['km', 'sessions', 'focus', 'due', 'how'] as const;

/** What a proposal changes, one line a week, item or rhythm: what it was, and what it becomes. */
export function proposalLines(
  t: Translate,
  changes: readonly PlanChange[],
  tracks: readonly GoalTrack[],
  locale: string,
): ProposalLine[] {
  function written(value: unknown, part: (typeof PARTS)[number]): string {
    if (typeof value === 'number') return formatNumber(value, locale, { maximumFractionDigits: 1 });
    if (typeof value !== 'string' || value === '') return t('personalGoals.proposal.nothing');
    return part === 'due' ? dayText(value, locale) : value;
  }

  function partsOf({ kind, before, after }: PlanChange): ProposalPart[] {
    if (kind === 'rhythm') {
      const [old, next] = [before, after].map(({ rhythm }) =>
        v.is(trackRhythm, rhythm)
          ? rhythmText(t, rhythm, locale)
          : t('personalGoals.proposal.nothing'),
      );
      return old === undefined || next === undefined || old === next
        ? []
        : [{ before: old, after: next }];
    }
    return PARTS.flatMap((part) => {
      const [old, next] = [written(before[part], part), written(after[part], part)];
      return old === next
        ? []
        : [{ label: t(`personalGoals.proposal.part.${part}`), before: old, after: next }];
    });
  }

  function subjectOf({ kind, trackId, week, itemId }: PlanChange): string {
    const track = tracks.find(({ id }) => id === trackId);
    if (!track) return t('personalGoals.proposal.subject.plan');
    if (kind === 'week' && week !== undefined) {
      const date = dayText(mondayOfWeek(week), locale);
      return t('personalGoals.proposal.subject.week', { track: track.name, date });
    }
    const item = track.items.find(({ id }) => id === itemId);
    const name = item?.label ?? item?.deckName;
    return kind === 'item' && name
      ? t('personalGoals.proposal.subject.item', { track: track.name, item: name })
      : track.name;
  }

  return changes.flatMap((change) => {
    const parts = partsOf(change);
    return parts.length > 0 ? [{ subject: subjectOf(change), parts }] : [];
  });
}

/** Of "2027-W03": the first week of a year has its 4 January. */
function mondayOfWeek(week: string): string {
  return addDays(mondayOf(`${week.slice(0, 4)}-01-04`), 7 * (Number(week.slice(-2)) - 1));
}
