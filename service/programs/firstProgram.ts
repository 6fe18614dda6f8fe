import { randomUUID } from 'node:crypto';
import { programSpec } from '@dovrane/engines/goals/programSpec.ts';
import { cardContents } from '@dovrane/engines/lessons/cards/card.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import type { Words } from '../area/scenario.ts';
import { words } from '../area/words.ts';
import type { Service } from '../common/service.ts';
import { makeDeck } from '../revision/decks.ts';
import { makeProgram, publish } from './programs.ts';

// What a new account finds among its programmes: from the sofa to five kilometres, ready to be given to a group.

const TITLE = words(
  'Cinq kilomètres en huit semaines',
  'Five kilometres in eight weeks',
  'Fünf Kilometer in acht Wochen',
  'Cinque chilometri in otto settimane',
  'Cinco kilómetros en ocho semanas',
  'Cinco quilómetros em oito semanas',
);
const SUMMARY = words(
  'Pour qui n’a jamais couru : trois sorties par semaine, d’abord en marchant.',
  'For people who have never run: three outings a week, walking at first.',
  'Für alle, die noch nie gelaufen sind: dreimal pro Woche, zuerst mit Gehpausen.',
  'Per chi non ha mai corso: tre uscite a settimana, all’inizio camminando.',
  'Para quien nunca ha corrido: tres salidas por semana, al principio caminando.',
  'Para quem nunca correu: três saídas por semana, primeiro a caminhar.',
);
const RUNS = words('Sorties', 'Runs', 'Läufe', 'Uscite', 'Salidas', 'Corridas');
const EASY = words(
  'Sortie facile',
  'Easy run',
  'Lockerer Lauf',
  'Corsa facile',
  'Carrera suave',
  'Corrida leve',
);
const TALK = words(
  'Assez lentement pour pouvoir parler',
  'Slow enough to talk',
  'So langsam, dass man reden kann',
  'Abbastanza piano da poter parlare',
  'Tan despacio que se pueda hablar',
  'Devagar o bastante para conversar',
);
const LONG = words(
  'Sortie longue',
  'Long run',
  'Langer Lauf',
  'Corsa lunga',
  'Carrera larga',
  'Corrida longa',
);
const WALK = words(
  'Courir deux minutes, marcher une minute',
  'Run two minutes, walk one',
  'Zwei Minuten laufen, eine gehen',
  'Due minuti di corsa, uno di cammino',
  'Dos minutos corriendo, uno caminando',
  'Dois minutos a correr, um a caminhar',
);
const STEADY = words(
  'Courir dix minutes sans pause',
  'Run ten minutes without a break',
  'Zehn Minuten ohne Pause laufen',
  'Correre dieci minuti senza pausa',
  'Correr diez minutos sin parar',
  'Correr dez minutos sem parar',
);
const STRETCH = words(
  'Dix minutes d’étirements',
  'Stretch for ten minutes',
  'Zehn Minuten dehnen',
  'Dieci minuti di stretching',
  'Diez minutos de estiramientos',
  'Dez minutos de alongamentos',
);
const STEPS = words('Étapes', 'Steps', 'Etappen', 'Tappe', 'Etapas', 'Etapas');
const SHOES = words(
  'Choisir des chaussures de course',
  'Choose running shoes',
  'Laufschuhe aussuchen',
  'Scegliere le scarpe da corsa',
  'Elegir zapatillas para correr',
  'Escolher ténis de corrida',
);
const THREE = words(
  'Courir trois kilomètres',
  'Run three kilometres',
  'Drei Kilometer laufen',
  'Correre tre chilometri',
  'Correr tres kilómetros',
  'Correr três quilómetros',
);
const FIVE = words(
  'Courir cinq kilomètres',
  'Run five kilometres',
  'Fünf Kilometer laufen',
  'Correre cinque chilometri',
  'Correr cinco kilómetros',
  'Correr cinco quilómetros',
);
const CARDS = words(
  'Courir sans se blesser',
  'Running without injuries',
  'Laufen ohne Verletzungen',
  'Correre senza infortuni',
  'Correr sin lesiones',
  'Correr sem lesões',
);

const QUESTIONS: readonly [front: Words, back: Words][] = [
  [
    words(
      'De combien augmenter la distance d’une semaine à l’autre ?',
      'How much farther may one run from week to week?',
      'Um wie viel darf die Strecke pro Woche wachsen?',
      'Di quanto si può aumentare la distanza ogni settimana?',
      '¿Cuánto se puede aumentar la distancia cada semana?',
      'Quanto se pode aumentar a distância por semana?',
    ),
    words(
      'D’environ un dixième',
      'By about a tenth',
      'Um etwa ein Zehntel',
      'Di circa un decimo',
      'Alrededor de una décima parte',
      'Cerca de um décimo',
    ),
  ],
  [
    words(
      'À quoi reconnaît-on une allure facile ?',
      'How does one know an easy pace?',
      'Woran erkennt man ein lockeres Tempo?',
      'Da cosa si riconosce un ritmo facile?',
      '¿Cómo se reconoce un ritmo suave?',
      'Como se reconhece um ritmo leve?',
    ),
    words(
      'On peut parler en phrases entières.',
      'One can speak in whole sentences.',
      'Man kann in ganzen Sätzen reden.',
      'Si riesce a parlare con frasi intere.',
      'Se puede hablar con frases enteras.',
      'Consegue-se falar com frases inteiras.',
    ),
  ],
  [
    words(
      'Que faire quand une douleur revient à chaque sortie ?',
      'What if something hurts on every run?',
      'Was tun, wenn es bei jedem Lauf an derselben Stelle schmerzt?',
      'Che fare se un dolore torna a ogni uscita?',
      '¿Qué hacer si un dolor vuelve en cada salida?',
      'Que fazer se uma dor volta em cada corrida?',
    ),
    words(
      'S’arrêter quelques jours, et demander conseil si elle reste',
      'Rest for some days, and ask for advice if it stays',
      'Einige Tage pausieren und Rat holen, wenn es bleibt',
      'Fermarsi qualche giorno, e chiedere consiglio se resta',
      'Parar unos días y pedir consejo si sigue',
      'Parar uns dias e pedir conselho se continuar',
    ),
  ],
  [
    words(
      'Pourquoi des jours sans course ?',
      'Why are there days without running?',
      'Wozu sind Tage ohne Laufen gut?',
      'Perché ci sono giorni senza corsa?',
      '¿Por qué hay días sin correr?',
      'Porque há dias sem corrida?',
    ),
    words(
      'Les muscles et les tendons se renforcent au repos.',
      'Muscles and tendons grow stronger at rest.',
      'Muskeln und Sehnen werden in der Ruhe stärker.',
      'Muscoli e tendini si rafforzano a riposo.',
      'Los músculos y tendones se fortalecen en reposo.',
      'Os músculos e tendões fortalecem-se em repouso.',
    ),
  ],
];

const KILOMETRES = [5, 6, 7, 8, 9, 10, 11, 9];

export function makeFirstProgram(service: Service, accountId: string, locale: Locale): void {
  const deckId = randomUUID();
  makeDeck(
    service,
    accountId,
    // Handed out as it is: among the person's own cards it would wait to be revised.
    { id: deckId, name: CARDS[locale], subject: '', threadId: null, runId: null, isCopy: true },
    QUESTIONS.map(([front, back]) => ({
      contents: v.parse(cardContents, { kind: 'basic', front: front[locale], back: back[locale] }),
    })),
  );
  const focuses: Record<number, Words> = { 0: WALK, 3: STEADY, 7: FIVE };
  const step = (key: string, label: Words, dueDay: number) => ({
    key,
    label: label[locale],
    planned: { dueDay },
  });
  const spec = v.parse(programSpec, {
    goal: {
      title: TITLE[locale],
      category: 'health',
      deadlineDays: 56,
      target: { value: 5, unit: 'km' },
    },
    tracks: [
      {
        key: 'runs',
        method: 'train',
        name: RUNS[locale],
        settings: {
          weeks: KILOMETRES.map((km, week) => ({
            week,
            km,
            sessions: 3,
            ...(focuses[week] && { focus: focuses[week][locale] }),
          })),
        },
        items: [
          { key: 'easy', label: EASY[locale], planned: { how: TALK[locale] } },
          { key: 'long', label: LONG[locale], planned: {} },
        ],
      },
      {
        key: 'stretch',
        method: 'habit',
        name: STRETCH[locale],
        settings: { rhythm: { every: 'week', times: 3 } },
        target: { regularity: 0.8 },
      },
      {
        key: 'steps',
        method: 'milestones',
        name: STEPS[locale],
        items: [
          step('shoes', SHOES, 4),
          step('steady', STEADY, 27),
          step('three', THREE, 41),
          step('five', FIVE, 55),
        ],
      },
      {
        key: 'cards',
        method: 'memorize',
        name: CARDS[locale],
        items: [{ key: 'safely', deckKey: 'safely' }],
      },
    ],
    decks: [{ key: 'safely', deckId, name: CARDS[locale] }],
    resources: [],
  });
  const program = makeProgram(service, accountId, {
    title: TITLE[locale],
    summary: SUMMARY[locale],
    spec,
  });
  publish(service, program, {});
}
