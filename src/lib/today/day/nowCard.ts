import { agenda, draft as draftIcon } from '@dovrane/ui/icons/roles.ts';
import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import { activityHref } from '#lib/core/routes/activity.ts';
import { agendaHref } from '#lib/core/routes/agenda.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { RowAction } from '../blocks/rowAction.ts';
import type { DayItem } from '../channels.ts';
import type { NowCandidate } from './nowQueue.ts';
import type { RowTexts } from './rowTexts.ts';

/** A row of the day with what can be done about it. */
export interface DayRow extends RowTexts {
  icon: IconSource;
  habit: boolean;
  action: RowAction | undefined;
}

export interface NowCardModel {
  icon: IconSource;
  title: string;
  detail: string;
  hint: string;
  action: RowAction;
  habit: boolean;
}

interface Around {
  t: Translate;
  now: number;
  /** How an instant is written. */
  clock: (at: number) => string;
  rowOf: (item: DayItem) => DayRow;
}

const MINUTE = 60_000;

/** Undefined for a row about which nothing can be done. */
export function nowCardOf(
  candidate: NowCandidate,
  { t, now, clock, rowOf }: Around,
): NowCardModel | undefined {
  if (candidate.kind === 'row') {
    const { goal, detail, action, ...row } = rowOf(candidate.item);
    return action && { ...row, action, detail: [goal, detail].filter(Boolean).join(' · ') };
  }
  if (candidate.kind === 'draft') {
    return {
      icon: draftIcon,
      title: t('today.hub.waiting.draft', { title: candidate.draft.title }),
      detail: t('today.hub.now.draftBy'),
      hint: '',
      action: { label: t('today.hub.waiting.reread'), href: activityHref() },
      habit: false,
    };
  }
  const { entry, ongoing } = candidate;
  const { at, endsAt, place } = entry;
  const minutes = Math.max(1, Math.ceil((at - now) / MINUTE));
  const when = ongoing
    ? t('today.hub.now.ongoing', { until: clock(endsAt ?? at) })
    : t('today.hub.now.soon', { n: minutes, at: clock(at) });
  return {
    icon: agenda,
    title: entry.label,
    detail: [when, place].filter(Boolean).join(' · '),
    hint: '',
    action: { label: t('today.hub.now.openAgenda'), href: agendaHref() },
    habit: false,
  };
}
