import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { GoalArea, GoalTarget, PlannedWeek } from '@dovrane/engines/goals/contract.ts';
import { addDays, dayNumber, weekAfter, weekdayOf } from '@dovrane/engines/goals/days.ts';
import type { PersonalGoal } from '@dovrane/engines/goals/records.ts';
import type { TrackBody } from '@dovrane/engines/goals/trackBody.ts';
import type { Words } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';

// How a coach without a model plans: by the area of a goal, its deadline and its target.

/** Without a deadline. */
const USUAL_WEEKS = 12;
const MOST_WEEKS = 52;
/** What somebody can begin with who has not trained yet. */
const FIRST_KM = 15;
const GROWTH = 1.1;
const LIGHT = 0.7;

type Planned = Pick<PersonalGoal, 'title' | 'category' | 'deadline' | 'target'>;

export function sketchPlan(goal: Planned, today: string, locale: Locale): TrackBody[] {
  const { category, deadline, target } = goal;
  const days = deadline ? dayNumber(deadline) - dayNumber(today) : USUAL_WEEKS * 7;
  const main = target
    ? towards(target, { today, days, locale })
    : days > 0
      ? inSteps(goal, { today, days, locale })
      : undefined;
  const habit: TrackBody = {
    method: 'habit',
    name: HABITS[category][locale],
    settings: { rhythm: { every: 'week', times: category === 'money' ? 1 : 3 } },
  };
  // Who trains has enough to do.
  return main ? (main.method === 'train' ? [main] : [main, habit]) : [habit];
}

interface Frame {
  today: string;
  days: number;
  locale: Locale;
}

function towards({ value, unit }: GoalTarget, { today, days, locale }: Frame): TrackBody {
  if (unit === 'km')
    return {
      method: 'train',
      name: TRAINING[locale],
      settings: { weeks: trainingWeeks(value, { today, days, locale }) },
      items: SESSIONS.map(({ label, how }) => ({
        label: label[locale],
        planned: { how: how[locale] },
      })),
    };
  const name = MEASURED[locale];
  const rhythm = { every: 'week', times: 1 } as const;
  // "5 kg" is how much somebody wants to lose, and no weight.
  if (unit === 'kg')
    return { method: 'measure', name: WEIGHT[locale], settings: { unit, better: 'down', rhythm } };
  return {
    method: 'measure',
    name,
    settings: { unit, better: 'up', start: 0, rhythm },
    target: { value },
  };
}

/** Each week has at most a tenth more than any before it, and each fourth one is lighter. */
export function trainingWeeks(
  target: number,
  { today, days, locale }: Frame,
): (PlannedWeek & { week: string })[] {
  // Who asks at the end of a week begins with the next one.
  const first = weekdayOf(today) > 3 ? 1 : 0;
  const count = Math.min(MOST_WEEKS, Math.max(1, Math.floor(days / 7) + 1 - first));
  const most = Math.min(300, target * 2.5);
  let km = Math.min(FIRST_KM, target * 0.8);
  return Array.from({ length: count }, (_, at) => {
    const isLight = at % 4 === 3;
    if (at > 0 && !isLight) km = Math.min(most, km * GROWTH);
    km = Math.floor(km * 10) / 10;
    return {
      week: weekAfter(today, first + at),
      km: isLight ? Math.floor(km * LIGHT * 10) / 10 : km,
      sessions: isLight ? 2 : 3,
      ...(isLight && { focus: LIGHT_WEEK[locale] }),
    };
  });
}

function inSteps({ title }: Planned, { today, days, locale }: Frame): TrackBody {
  const on = (share: number) => addDays(today, Math.max(1, Math.round(days * share)));
  return {
    method: 'milestones',
    name: STEPS[locale],
    items: [
      ...(days >= 14
        ? [
            { label: BEGIN[locale], planned: { due: on(0.15) } },
            { label: HALFWAY[locale], planned: { due: on(0.5) } },
          ]
        : []),
      { label: title, planned: { due: on(1) } },
    ],
  };
}

const TRAINING = words(
  'Entraînement',
  'Training',
  'Training',
  'Allenamento',
  'Entrenamiento',
  'Treino',
);
const LIGHT_WEEK = words(
  'Semaine légère',
  'Light week',
  'Leichte Woche',
  'Settimana leggera',
  'Semana ligera',
  'Semana leve',
);
const SESSIONS: readonly { label: Words; how: Words }[] = [
  {
    label: words(
      'Séance facile',
      'Easy session',
      'Lockere Einheit',
      'Seduta facile',
      'Sesión suave',
      'Sessão fácil',
    ),
    how: words(
      'À une allure où l’on peut parler.',
      'At a pace at which you can talk.',
      'So, dass man dabei reden kann.',
      'A un ritmo che permette di parlare.',
      'A un ritmo que permita hablar.',
      'A um ritmo que permita falar.',
    ),
  },
  {
    label: words(
      'Séance longue',
      'Long session',
      'Lange Einheit',
      'Seduta lunga',
      'Sesión larga',
      'Sessão longa',
    ),
    how: words(
      'Lentement, environ la moitié des kilomètres de la semaine.',
      'Slowly, about half of the week’s kilometres.',
      'Langsam, etwa die Hälfte der Kilometer der Woche.',
      'Lentamente, circa metà dei chilometri della settimana.',
      'Despacio, cerca de la mitad de los kilómetros de la semana.',
      'Devagar, cerca de metade dos quilómetros da semana.',
    ),
  },
];
const MEASURED = words('Avancement', 'Progress', 'Stand', 'Avanzamento', 'Avance', 'Progresso');
const WEIGHT = words('Poids', 'Weight', 'Gewicht', 'Peso', 'Peso', 'Peso');
const STEPS = words('Étapes', 'Steps', 'Schritte', 'Tappe', 'Etapas', 'Etapas');
const BEGIN = words(
  'Savoir par où commencer, et s’y mettre',
  'Know where to begin, and begin',
  'Wissen, womit anfangen, und anfangen',
  'Sapere da dove cominciare, e cominciare',
  'Saber por dónde empezar, y empezar',
  'Saber por onde começar, e começar',
);
const HALFWAY = words(
  'Être à mi-chemin',
  'Be halfway there',
  'Die Hälfte geschafft haben',
  'Essere a metà strada',
  'Estar a medio camino',
  'Estar a meio caminho',
);
const HABITS: Readonly<Record<GoalArea, Words>> = {
  health: words(
    'Bouger 30 minutes',
    'Move for 30 minutes',
    '30 Minuten bewegen',
    'Muoversi 30 minuti',
    'Moverse 30 minutos',
    'Mexer-se 30 minutos',
  ),
  money: words(
    'Faire le point sur les dépenses',
    'Go through what was spent',
    'Ausgaben durchgehen',
    'Rivedere le spese',
    'Repasar los gastos',
    'Rever as despesas',
  ),
  work: words(
    'Une heure sans interruption',
    'One hour without interruptions',
    'Eine Stunde ungestört',
    'Un’ora senza interruzioni',
    'Una hora sin interrupciones',
    'Uma hora sem interrupções',
  ),
  learning: words(
    'Étudier 30 minutes',
    'Study for 30 minutes',
    '30 Minuten lernen',
    'Studiare 30 minuti',
    'Estudiar 30 minutos',
    'Estudar 30 minutos',
  ),
  people: words(
    'Prendre des nouvelles de quelqu’un',
    'Get in touch with somebody',
    'Sich bei jemandem melden',
    'Farsi sentire da qualcuno',
    'Dar señales a alguien',
    'Dar notícias a alguém',
  ),
  home: words(
    'Ranger 15 minutes',
    'Tidy for 15 minutes',
    '15 Minuten aufräumen',
    'Riordinare 15 minuti',
    'Ordenar 15 minutos',
    'Arrumar 15 minutos',
  ),
  other: words(
    'Avancer 20 minutes',
    'Work on it for 20 minutes',
    '20 Minuten daran arbeiten',
    'Dedicarci 20 minuti',
    'Dedicarle 20 minutos',
    'Dedicar-lhe 20 minutos',
  ),
};
