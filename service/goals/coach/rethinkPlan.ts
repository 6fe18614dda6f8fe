import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { trainSettings } from '@dovrane/engines/goals/contract.ts';
import { addDays, weekAfter, weekdayOf, weekOf } from '@dovrane/engines/goals/days.ts';
import { sum } from '@dovrane/engines/goals/progress/logged.ts';
import type { GoalTrack, PersonalGoal, PlanChange } from '@dovrane/engines/goals/records.ts';
import * as v from 'valibot';
import type { Words } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';
import { rhythmOf, timesAWeek } from '../rhythms.ts';

// What a coach without a model would change of a plan, by what was really done.

interface Rethought {
  sentence: string;
  changes: Omit<PlanChange, 'before'>[];
}

/** Below this share a plan asks for too much. */
const KEPT = 0.8;
const SELDOM = 0.5;
/** So many due days have to tell it. */
const FEWEST_DAYS = 4;
const WEEKS_AHEAD = 4;
const LATER = 14;

/** Undefined as long as the plan fits. */
export function rethinkPlan(
  goal: Pick<PersonalGoal, 'tracks' | 'deadline'>,
  today: string,
  locale: Locale,
): Rethought | undefined {
  const found = (goal.tracks ?? []).map((track) => {
    switch (track.progress?.method) {
      case 'train':
        return { why: LESS_TRAINING, changes: easierWeeks(track, today) };
      case 'habit':
        return { why: FEWER_DAYS, changes: fewerDays(track) };
      case 'milestones':
        return { why: LATER_STEPS, changes: laterSteps(track, today, goal.deadline) };
      default:
        return { why: undefined, changes: [] };
    }
  });
  const reasons = new Set(
    found.flatMap(({ why, changes }) => (why && changes.length > 0 ? why : [])),
  );
  if (reasons.size === 0) return undefined;
  return {
    sentence: [...reasons].map((why: Words) => why[locale]).join(' '),
    changes: found.flatMap(({ changes }) => changes),
  };
}

/** From what was run in the last two weeks on, a tenth more each week, until the plan is reached again. */
function easierWeeks({ id, progress, settings }: GoalTrack, today: string): Rethought['changes'] {
  if (progress?.method !== 'train') return [];
  // On Sunday, when the review comes, the week is over.
  const last = weekdayOf(today) === 7 ? 0 : -1;
  const closed = [last, last - 1].map((weeks) => weekAfter(today, weeks));
  const planned = progress.weeks.filter(
    ({ week, plannedKm }) => plannedKm && closed.includes(week),
  );
  const asked = sum(planned.map(({ plannedKm }) => plannedKm ?? 0));
  const done = sum(planned.map(({ km }) => km));
  if (asked === 0 || done / asked >= KEPT) return [];
  // Who has not run at all begins anew with half of it.
  let km = (done || asked / 2) / planned.length;
  const ahead = Array.from({ length: WEEKS_AHEAD }, (_, at) => weekAfter(today, at + 1));
  return ahead.flatMap((name, at) => {
    if (at > 0 || done > 0) km *= 1.1;
    km = Math.floor(km * 10) / 10;
    const plan = v.parse(trainSettings, settings).weeks.find(({ week }) => week === name);
    if (!plan || plan.km <= km) return [];
    const { week, ...after } = { ...plan, km };
    return { kind: 'week' as const, trackId: id, week: `${week}`, after };
  });
}

function fewerDays(track: GoalTrack): Rethought['changes'] {
  const rhythm = rhythmOf(track);
  if (track.progress?.method !== 'habit' || !rhythm) return [];
  const { done, expected } = track.progress.regularity;
  if (expected < FEWEST_DAYS || done / expected >= SELDOM) return [];
  const times = Math.ceil(timesAWeek(rhythm) * 0.6);
  if (times >= timesAWeek(rhythm)) return [];
  return [{ kind: 'rhythm', trackId: track.id, after: { rhythm: { every: 'week', times } } }];
}

function laterSteps(
  { id, items, progress }: GoalTrack,
  today: string,
  deadline: string | null,
): Rethought['changes'] {
  if (progress?.method !== 'milestones') return [];
  const in2Weeks = addDays(today, LATER);
  const due = deadline && deadline < in2Weeks ? deadline : in2Weeks;
  if (due <= today) return [];
  const late = progress.items.filter(
    ({ reachedOn, lateDays }) => reachedOn === null && lateDays > 0,
  );
  return late.flatMap(({ itemId }) => {
    const item = items.find((one) => one.id === itemId);
    return item
      ? { kind: 'item' as const, trackId: id, itemId, after: { ...item.planned, due } }
      : [];
  });
}

/** The weeks that an account of training looks at: the last one, and this one as far as it goes. */
export const lastWeeks = (today: string): readonly string[] => [
  weekAfter(today, -1),
  weekOf(today),
];

const LESS_TRAINING = words(
  'Vous vous êtes moins entraîné que prévu : je repartirais de ce que vous avez vraiment fait.',
  'You trained less than planned: I would go on from what you really did.',
  'Sie haben weniger trainiert als geplant: Ich würde bei dem weitermachen, was Sie wirklich getan haben.',
  'Ti sei allenato meno del previsto: ripartirei da quello che hai fatto davvero.',
  'Has entrenado menos de lo previsto: yo seguiría a partir de lo que has hecho de verdad.',
  'O treino ficou abaixo do previsto: seria melhor continuar a partir do que foi feito.',
);
const FEWER_DAYS = words(
  'Plus d’un jour sur deux a été sauté : moins de jours, mais tenus, mènent plus loin.',
  'More than every other day was skipped: fewer days that you keep lead further.',
  'Mehr als jeder zweite Tag fiel aus: Weniger Tage, die Sie einhalten, führen weiter.',
  'Più di un giorno su due è saltato: meno giorni, ma rispettati, portano più lontano.',
  'Más de un día de cada dos se ha saltado: menos días, pero cumplidos, llevan más lejos.',
  'Mais de um dia em cada dois ficou por fazer: menos dias, mas cumpridos, levam mais longe.',
);
const LATER_STEPS = words(
  'Des étapes sont en retard : je leur donnerais une nouvelle date.',
  'Some steps are late: I would give them a new date.',
  'Einige Schritte sind verspätet: Ich würde ihnen ein neues Datum geben.',
  'Alcune tappe sono in ritardo: darei loro una nuova data.',
  'Algunas etapas van con retraso: les pondría una nueva fecha.',
  'Algumas etapas estão atrasadas: seria melhor dar-lhes uma nova data.',
);
