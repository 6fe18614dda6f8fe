import {
  habitSettings,
  habitTarget,
  measureReading,
  measureSettings,
  memorizeTarget,
  repertoireSettings,
  trainSettings,
} from '@dovrane/engines/goals/contract.ts';
import { habitProgress } from '@dovrane/engines/goals/progress/habitProgress.ts';
import type { AsOf, Logged } from '@dovrane/engines/goals/progress/logged.ts';
import { measureProgress } from '@dovrane/engines/goals/progress/measureProgress.ts';
import {
  memorizeProgress,
  type KnownCard,
} from '@dovrane/engines/goals/progress/memorizeProgress.ts';
import {
  milestonesProgress,
  repertoireProgress,
} from '@dovrane/engines/goals/progress/stepsProgress.ts';
import { trainProgress } from '@dovrane/engines/goals/progress/trainProgress.ts';
import type { GoalTrack, TrackProgress } from '@dovrane/engines/goals/records.ts';
import * as v from 'valibot';

/** How far somebody is with a track, counted anew from what they have logged. */
export function progressOf(
  { method, settings, target, items }: Omit<GoalTrack, 'progress'>,
  logged: readonly Logged[],
  cards: readonly KnownCard[],
  asOf: AsOf,
): TrackProgress {
  switch (method) {
    case 'habit':
      return habitProgress(
        v.parse(habitSettings, settings),
        v.parse(v.optional(habitTarget), target),
        logged,
        asOf,
      );
    case 'measure':
      return measureProgress(
        v.parse(measureSettings, settings),
        v.parse(v.optional(measureReading), target),
        logged,
        asOf,
      );
    case 'milestones':
      return milestonesProgress(items, logged, asOf);
    case 'repertoire':
      return repertoireProgress(v.parse(repertoireSettings, settings), items, logged, asOf);
    case 'train':
      return trainProgress(v.parse(trainSettings, settings).weeks, logged, asOf);
    case 'memorize':
      return memorizeProgress(cards, v.parse(v.optional(memorizeTarget), target));
  }
}
