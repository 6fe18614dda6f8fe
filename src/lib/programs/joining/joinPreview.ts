import {
  habitSettings,
  habitTarget,
  measureSettings,
  trackRhythm,
  trainSettings,
  type MeasureUnit,
  type TrackMethod,
} from '@dovrane/engines/goals/contract.ts';
import type { LaidOutTrack } from '@dovrane/engines/goals/versions/layOut.ts';
import * as v from 'valibot';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { dayText, rhythmText, targetText } from '#lib/goals/trackTexts.ts';
import type { EnrolmentPreview, PreviewDeck } from '../records.ts';

/** A track as whoever is invited reads it. */
export interface JoinTrack {
  key: string;
  name: string;
  method: TrackMethod;
  /** Of what is measured: with a first reading somebody begins. */
  unit?: MeasureUnit;
  /** What it asks for. */
  lines: string[];
  items: JoinItem[];
  /** When it reminds those who wish; left out where it cannot. */
  cadence?: string;
}

interface JoinItem {
  key: string;
  label: string;
  when?: string;
}

const withRhythm = v.object({ rhythm: trackRhythm });
/** What a member of the settings says, or nothing where they are of another kind. */
const readAs = <Schema extends v.GenericSchema>(schema: Schema, value: unknown) => {
  const { success, output } = v.safeParse(schema, value);
  return success ? output : undefined;
};

export function joinPreviewOf(
  t: Translate,
  { tracks, decks }: Pick<EnrolmentPreview, 'tracks' | 'decks'>,
  locale: string,
): JoinTrack[] {
  return tracks.map((track) => {
    const { key, name, method, settings } = track;
    const unit = method === 'measure' ? readAs(measureSettings, settings)?.unit : undefined;
    const reminds = method === 'train' || v.is(withRhythm, settings);
    return {
      key,
      name,
      method,
      ...(unit && { unit }),
      lines: joinGiveLines(t, track, decks, locale),
      items: joinDatedItems(track, decks, locale),
      ...(reminds && { cadence: t('programJoin.cadence') }),
    };
  });
}

export function joinGiveLines(
  t: Translate,
  { method, settings, target, items }: LaidOutTrack,
  decks: readonly PreviewDeck[],
  locale: string,
): string[] {
  switch (method) {
    case 'memorize': {
      const keys = new Set(items.flatMap(({ deckKey }) => deckKey ?? []));
      const n = sumOf(decks.filter(({ key }) => keys.has(key)).map(({ cards }) => cards));
      return [t('programJoin.give.memorize', { n, decks: keys.size })];
    }
    case 'train':
      return [trainingLine(t, settings)];
    case 'habit': {
      const habit = readAs(habitSettings, settings);
      const regularity = readAs(habitTarget, target)?.regularity;
      const rhythm = habit && rhythmText(t, habit.rhythm, locale);
      const n = habit?.quota ?? 1;
      return [
        rhythm &&
          (n > 1
            ? t('programJoin.give.habitTimes', { rhythm, n })
            : t('programJoin.give.habit', { rhythm })),
        regularity && t('programJoin.give.habitTarget', { pct: Math.round(regularity * 100) }),
      ].filter((line) => typeof line === 'string');
    }
    case 'measure': {
      const measure = readAs(measureSettings, settings);
      if (!measure) return [];
      const { unit, rhythm } = measure;
      const value = target && targetText(target, unit, locale);
      return [
        t('programJoin.give.measure', { unit: t(`personalGoals.tracks.measure.unitName.${unit}`) }),
        ...(rhythm ? [rhythmText(t, rhythm, locale)] : []),
        ...(value === undefined ? [] : [t('programJoin.give.measureTarget', { value })]),
      ];
    }
    case 'milestones':
    case 'repertoire':
      return [t(`programJoin.give.${method}`, { n: items.length })];
  }
}

/** Steps in the order of their days; of what is learnt by heart, the decks. */
export function joinDatedItems(
  { method, items }: Pick<LaidOutTrack, 'method' | 'items'>,
  decks: readonly PreviewDeck[],
  locale: string,
): JoinItem[] {
  if (method === 'memorize')
    return items.flatMap(({ key, deckKey }) => {
      const deck = decks.find((one) => one.key === deckKey);
      return deck ? [{ key, label: deck.name }] : [];
    });
  const due = ({ planned }: LaidOutTrack['items'][number]) => planned.due ?? '';
  const ordered =
    method === 'milestones'
      ? items.toSorted((one, other) => (due(one) < due(other) ? -1 : Number(due(one) > due(other))))
      : items;
  return ordered.map((item) => ({
    key: item.key,
    label: item.label ?? '',
    ...(item.planned.due !== undefined && { when: dayText(item.planned.due, locale) }),
  }));
}

function trainingLine(t: Translate, settings: LaidOutTrack['settings']): string {
  const weeks = readAs(trainSettings, settings)?.weeks ?? [];
  if (weeks.length === 0) return t('programJoin.give.trainFree');
  const n = weeks.length;
  const sessions = sumOf(weeks.map((week) => week.sessions));
  const km = Math.round(sumOf(weeks.map((week) => week.km)));
  return km > 0
    ? t('programJoin.give.train', { n, sessions, km })
    : t('programJoin.give.trainSessions', { n, sessions });
}

const sumOf = (numbers: readonly number[]) => numbers.reduce((sum, one) => sum + one, 0);
