import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { fillTemplate } from '@dovrane/ui/languages/template.ts';
import { addDays } from '@dovrane/engines/goals/days.ts';
import type { GoalTrack, TrackProgress } from '@dovrane/engines/goals/records.ts';
import type { Words } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';
import { rhythmOf, timesAWeek } from '../rhythms.ts';
import { lastWeeks } from './rethinkPlan.ts';

type Say = (text: Words, facts?: Record<string, number | string>) => string;

/** What was really done with a track in the last two weeks, in a line. Of one that was just planned: what it asks for. */
export function accountOf(
  track: GoalTrack,
  { today, locale, isNew }: { today: string; locale: Locale; isNew: boolean },
): string {
  const { name, progress } = track;
  const say = sayIn(locale);
  const facts = isNew ? plannedIn(track, say) : progress ? factsOf(progress, today, say) : [];
  return `- **${plain(name)}** – ${[...facts, ...nextStep(track, locale, say)].join(' · ')}`;
}

/** Names are text, whatever signs stand in them. */
const plain = (text: string) => text.replace(/[*_[\]`\\]/g, '\\$&');

function sayIn(locale: Locale): Say {
  const number = new Intl.NumberFormat(locale, { maximumFractionDigits: 1 });
  const signed = new Intl.NumberFormat(locale, {
    maximumFractionDigits: 1,
    signDisplay: 'exceptZero',
  });
  return (text, facts = {}) => {
    const shown = Object.entries(facts).map(([name, fact]) => {
      const format = name === 'change' ? signed : number;
      return [name, typeof fact === 'number' ? format.format(fact) : fact];
    });
    return fillTemplate(text[locale], locale, Object.fromEntries(shown));
  };
}

function nextStep({ progress, items }: GoalTrack, locale: Locale, say: Say): string[] {
  const next = progress?.method === 'milestones' ? progress.next : null;
  const label = next && items.find(({ id }) => id === next.itemId)?.label;
  if (!next || !label) return [];
  const date = new Intl.DateTimeFormat(locale, { day: 'numeric', month: 'long', timeZone: 'UTC' });
  return [say(NEXT, { label: plain(label), date: date.format(new Date(`${next.due}T00:00Z`)) })];
}

function plannedIn(track: GoalTrack, say: Say): string[] {
  const { progress, items } = track;
  const rhythm = rhythmOf(track);
  if (progress?.method === 'train') {
    const planned = progress.weeks.flatMap(({ plannedKm }) => plannedKm ?? []);
    return planned.length > 0
      ? [say(FROM_TO, { from: planned[0] ?? 0, to: Math.max(...planned) })]
      : [];
  }
  if (progress?.method === 'milestones') return [say(STEPS, { n: items.length })];
  return rhythm ? [say(TIMES, { n: timesAWeek(rhythm) })] : [];
}

function factsOf(progress: TrackProgress, today: string, say: Say): string[] {
  const since = addDays(today, -13);
  switch (progress.method) {
    case 'habit': {
      const { quota } = progress.today;
      const recent = progress.days.filter(({ day }) => day >= since);
      const { done, expected } = progress.week;
      return [
        say(KEPT, { done: recent.filter((day) => day.done >= quota).length }),
        say(THIS_WEEK, { done, n: expected }),
      ];
    }
    case 'measure': {
      const { last, points } = progress;
      if (!last) return [say(NO_READING)];
      const before = points.findLast(({ at }) => at < since) ?? points[0];
      const value = last.value2 === null ? last.value : `${last.value}/${last.value2}`;
      const change = last.value - (before?.value ?? last.value);
      return [say(READING, { value, change })];
    }
    case 'milestones':
      return [
        say(REACHED, { done: progress.reached, n: progress.total }),
        ...(progress.late > 0 ? [say(LATE, { n: progress.late })] : []),
      ];
    case 'repertoire':
      return [say(MASTERED, { done: progress.mastered, n: progress.total })];
    case 'memorize':
      return [
        say(LEARNED, { done: progress.learned, n: progress.cards }),
        say(WAITING, { n: progress.due }),
      ];
    case 'train': {
      const recent = progress.weeks.filter(({ week }) => lastWeeks(today).includes(week));
      const sum = (all: readonly (number | null)[]) =>
        all.reduce<number>((total, one) => total + (one ?? 0), 0);
      const km = {
        done: sum(recent.map(({ km }) => km)),
        n: sum(recent.map((one) => one.plannedKm)),
      };
      const next = progress.weeks.find((one) => one.week > (lastWeeks(today)[1] ?? ''));
      return [
        km.n > 0 ? say(RUN, km) : say(RUN_FREELY, km),
        ...(next?.plannedKm ? [say(NEXT_WEEK, { n: next.plannedKm })] : []),
      ];
    }
  }
}

const KEPT = words(
  'jours tenus en deux semaines : {{done}}',
  'days kept in two weeks: {{done}}',
  'eingehaltene Tage in zwei Wochen: {{done}}',
  'giorni rispettati in due settimane: {{done}}',
  'días cumplidos en dos semanas: {{done}}',
  'dias cumpridos em duas semanas: {{done}}',
);
const THIS_WEEK = words(
  'cette semaine : {{done}} sur {{n}}',
  'this week: {{done}} of {{n}}',
  'diese Woche: {{done}} von {{n}}',
  'questa settimana: {{done}} su {{n}}',
  'esta semana: {{done}} de {{n}}',
  'esta semana: {{done}} de {{n}}',
);
const NO_READING = words(
  'une première valeur manque encore',
  'a first value is still missing',
  'ein erster Wert fehlt noch',
  'manca ancora un primo valore',
  'falta todavía un primer valor',
  'falta ainda um primeiro valor',
);
const READING = words(
  'dernière valeur : {{value}}, en deux semaines : {{change}}',
  'last value: {{value}}, in two weeks: {{change}}',
  'letzter Wert: {{value}}, in zwei Wochen: {{change}}',
  'ultimo valore: {{value}}, in due settimane: {{change}}',
  'último valor: {{value}}, en dos semanas: {{change}}',
  'último valor: {{value}}, em duas semanas: {{change}}',
);
const REACHED = words(
  'étapes atteintes : {{done}} sur {{n}}',
  'steps reached: {{done}} of {{n}}',
  'erreichte Schritte: {{done}} von {{n}}',
  'tappe raggiunte: {{done}} su {{n}}',
  'etapas alcanzadas: {{done}} de {{n}}',
  'etapas alcançadas: {{done}} de {{n}}',
);
const LATE = words(
  'en retard : {{n}}',
  'late: {{n}}',
  'verspätet: {{n}}',
  'in ritardo: {{n}}',
  'con retraso: {{n}}',
  'em atraso: {{n}}',
);
const NEXT = words(
  'ensuite, pour le {{date}} : *{{label}}*',
  'next, by {{date}}: *{{label}}*',
  'als Nächstes, bis {{date}}: *{{label}}*',
  'poi, entro il {{date}}: *{{label}}*',
  'después, para el {{date}}: *{{label}}*',
  'a seguir, até {{date}}: *{{label}}*',
);
const MASTERED = words(
  'maîtrisés : {{done}} sur {{n}}',
  'mastered: {{done}} of {{n}}',
  'beherrscht: {{done}} von {{n}}',
  'padroneggiati: {{done}} su {{n}}',
  'dominadas: {{done}} de {{n}}',
  'dominadas: {{done}} de {{n}}',
);
const LEARNED = words(
  'cartes apprises : {{done}} sur {{n}}',
  'cards learnt: {{done}} of {{n}}',
  'gelernte Karten: {{done}} von {{n}}',
  'carte imparate: {{done}} su {{n}}',
  'tarjetas aprendidas: {{done}} de {{n}}',
  'cartões aprendidos: {{done}} de {{n}}',
);
const WAITING = words(
  'à revoir aujourd’hui : {{n}}',
  'to revise today: {{n}}',
  'heute zu wiederholen: {{n}}',
  'da ripassare oggi: {{n}}',
  'para repasar hoy: {{n}}',
  'para rever hoje: {{n}}',
);
const RUN = words(
  'la semaine passée et celle-ci : {{done}} km sur {{n}}',
  'last week and this one: {{done}} of {{n}} km',
  'letzte und diese Woche: {{done}} von {{n}} km',
  'la settimana scorsa e questa: {{done}} km su {{n}}',
  'la semana pasada y esta: {{done}} de {{n}} km',
  'na semana passada e nesta: {{done}} de {{n}} km',
);
const RUN_FREELY = words(
  'la semaine passée et celle-ci : {{done}} km',
  'last week and this one: {{done}} km',
  'letzte und diese Woche: {{done}} km',
  'la settimana scorsa e questa: {{done}} km',
  'la semana pasada y esta: {{done}} km',
  'na semana passada e nesta: {{done}} km',
);
const NEXT_WEEK = words(
  'ensuite : {{n}} km par semaine',
  'then {{n}} km a week',
  'danach {{n}} km in der Woche',
  'poi {{n}} km a settimana',
  'después, {{n}} km por semana',
  'depois, {{n}} km por semana',
);
const FROM_TO = words(
  'de {{from}} km par semaine au début jusqu’à {{to}} km',
  'from {{from}} km a week at first to {{to}} km',
  'von {{from}} km in der Woche am Anfang bis {{to}} km',
  'da {{from}} km a settimana all’inizio fino a {{to}} km',
  'de {{from}} km por semana al principio a {{to}} km',
  'de {{from}} km por semana no início até {{to}} km',
);
const STEPS = words(
  'étapes : {{n}}',
  'steps: {{n}}',
  'Schritte: {{n}}',
  'tappe: {{n}}',
  'etapas: {{n}}',
  'etapas: {{n}}',
);
const TIMES = words(
  '{{n}} × par semaine',
  '{{n}} × a week',
  '{{n}} × in der Woche',
  '{{n}} × a settimana',
  '{{n}} × por semana',
  '{{n}} × por semana',
);
