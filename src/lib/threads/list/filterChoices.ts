import type { Tone } from '@dovrane/ui/chips/tones.ts';
import type { ThreadCounts } from '#lib/bridge/channels/listedThreads.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { SORT_ORDER, SORTS, type ThreadsQuery } from './threadsQuery.ts';

interface Choice {
  value: string;
  label: string;
}

interface Filter {
  value: string;
  label: string;
  count?: number | undefined;
  tone?: Tone;
}

/** The states to filter by. Without archived conversations nobody needs to know where they would be. */
export function stateFilterItems(
  counts: ThreadCounts | null,
  current: string,
  t: Translate,
): Filter[] {
  const archived = counts?.archived ?? 0;
  return [
    { value: '', label: t('threads.etat.all'), count: counts?.all },
    {
      value: 'waiting',
      label: t('threads.etat.waiting'),
      count: counts?.waiting,
      tone: counts?.waiting ? 'warn' : 'neutral',
    },
    { value: 'running', label: t('threads.etat.running'), count: counts?.running },
    { value: 'scheduled', label: t('threads.etat.scheduled'), count: counts?.scheduled },
    ...(archived > 0 || current === 'archived'
      ? [{ value: 'archived', label: t('threads.etat.archived'), count: archived }]
      : []),
  ];
}

/** Patients belong to the care practice; an address that asks for them still shows that it does. */
export function attachmentChoices(current: string, hasCare: boolean, t: Translate): Choice[] {
  return [
    { value: '', label: t('threads.attach.any') },
    { value: 'project', label: t('threads.attach.project') },
    ...(hasCare || current === 'patient'
      ? [{ value: 'patient', label: t('threads.attach.patient') }]
      : []),
  ];
}

/** Empty for an order that no choice stands for. */
export function chosenSort({ sort, order }: ThreadsQuery): string {
  return SORTS.find((one) => one === sort && SORT_ORDER[one] === order) ?? '';
}

export function sortChoices(chosen: string, t: Translate): Choice[] {
  return [
    ...SORTS.map((sort) => ({ value: sort, label: t(`threads.sort.${sort}`) })),
    ...(chosen === '' ? [{ value: '', label: t('threads.sort.custom') }] : []),
  ];
}
