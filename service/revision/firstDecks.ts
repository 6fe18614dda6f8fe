import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { cardContents } from '@dovrane/engines/lessons/cards/card.ts';
import * as v from 'valibot';
import { words } from '../area/words.ts';
import type { Service } from '../common/service.ts';
import { makeDeck, type NewCard } from './decks.ts';

// What a new account can try: two short decks in its language, with cards of every kind.

const CAPITALS = words(
  'Capitales d’Europe',
  'Capitals of Europe',
  'Hauptstädte Europas',
  'Capitali d’Europa',
  'Capitales de Europa',
  'Capitais da Europa',
);
const GEOGRAPHY = words(
  'Géographie',
  'Geography',
  'Geografie',
  'Geografia',
  'Geografía',
  'Geografia',
);
const FIRST_AID = words(
  'Premiers secours',
  'First aid',
  'Erste Hilfe',
  'Primo soccorso',
  'Primeros auxilios',
  'Primeiros socorros',
);
const HEALTH = words('Santé', 'Health', 'Gesundheit', 'Salute', 'Salud', 'Saúde');

const VIENNA = words('Vienne', 'Vienna', 'Wien', 'Vienna', 'Viena', 'Viena');
const PRAGUE = words('Prague', 'Prague', 'Prag', 'Praga', 'Praga', 'Praga');
const LISBON = words('Lisbonne', 'Lisbon', 'Lissabon', 'Lisbona', 'Lisboa', 'Lisboa');
const ROME = words('Rome', 'Rome', 'Rom', 'Roma', 'Roma', 'Roma');
const BERLIN = words('Berlin', 'Berlin', 'Berlin', 'Berlino', 'Berlín', 'Berlim');
const ATHENS = words('Athènes', 'Athens', 'Athen', 'Atene', 'Atenas', 'Atenas');
const PARIS = words('Paris', 'Paris', 'Paris', 'Parigi', 'París', 'Paris');

const capitals = (locale: Locale): unknown[] => [
  {
    kind: 'mcq',
    front: words(
      'Quelles capitales se trouvent au bord du Danube ?',
      'Which capitals lie on the Danube?',
      'Welche Hauptstädte liegen an der Donau?',
      'Quali capitali si trovano sul Danubio?',
      '¿Qué capitales están a orillas del Danubio?',
      'Que capitais ficam junto ao Danúbio?',
    )[locale],
    body: {
      choices: [
        { text: VIENNA[locale], correct: true },
        { text: 'Budapest', correct: true },
        {
          text: PRAGUE[locale],
          why: words(
            'Prague est au bord de la Vltava.',
            'Prague lies on the Vltava.',
            'Prag liegt an der Moldau.',
            'Praga si trova sulla Moldava.',
            'Praga está a orillas del Moldava.',
            'Praga fica junto ao Moldava.',
          )[locale],
        },
      ],
    },
  },
  {
    kind: 'cloze',
    front: words(
      'La capitale du Portugal est {{1}}.',
      'The capital of Portugal is {{1}}.',
      'Die Hauptstadt Portugals ist {{1}}.',
      'La capitale del Portogallo è {{1}}.',
      'La capital de Portugal es {{1}}.',
      'A capital de Portugal é {{1}}.',
    )[locale],
    body: { blanks: [{ answers: [LISBON[locale]] }] },
  },
  {
    kind: 'matching',
    front: words(
      'Associe chaque capitale à son pays.',
      'Match each capital with its country.',
      'Ordne jeder Hauptstadt ihr Land zu.',
      'Abbina ogni capitale al suo Paese.',
      'Relaciona cada capital con su país.',
      'Associa cada capital ao seu país.',
    )[locale],
    body: {
      pairs: [
        {
          left: ROME[locale],
          right: words('Italie', 'Italy', 'Italien', 'Italia', 'Italia', 'Itália')[locale],
        },
        {
          left: BERLIN[locale],
          right: words('Allemagne', 'Germany', 'Deutschland', 'Germania', 'Alemania', 'Alemanha')[
            locale
          ],
        },
        {
          left: PARIS[locale],
          right: words('France', 'France', 'Frankreich', 'Francia', 'Francia', 'França')[locale],
        },
      ],
    },
  },
  {
    kind: 'sequence',
    front: words(
      'Du nord au sud',
      'From north to south',
      'Von Norden nach Süden',
      'Da nord a sud',
      'De norte a sur',
      'De norte a sul',
    )[locale],
    body: { items: ['Oslo', BERLIN[locale], ROME[locale], ATHENS[locale]] },
  },
  {
    kind: 'basic',
    front: words(
      'Quelle capitale d’Europe est la plus au nord ?',
      'Which capital of Europe lies furthest north?',
      'Welche Hauptstadt Europas liegt am nördlichsten?',
      'Quale capitale d’Europa è la più a nord?',
      '¿Qué capital de Europa está más al norte?',
      'Que capital da Europa fica mais a norte?',
    )[locale],
    back: 'Reykjavík',
  },
];

const firstAid = (locale: Locale): unknown[] => [
  {
    kind: 'sequence',
    front: words(
      'Une personne ne réagit plus. Dans quel ordre agir ?',
      'Somebody no longer responds. In which order do you act?',
      'Jemand reagiert nicht mehr. In welcher Reihenfolge handelst du?',
      'Una persona non reagisce più. In quale ordine agire?',
      'Una persona ya no reacciona. ¿En qué orden actúas?',
      'Uma pessoa deixou de reagir. Por que ordem ages?',
    )[locale],
    body: {
      items: [
        words(
          'Vérifier la respiration',
          'Check their breathing',
          'Atmung prüfen',
          'Controllare il respiro',
          'Comprobar la respiración',
          'Verificar a respiração',
        )[locale],
        words(
          'Appeler les secours',
          'Call for help',
          'Notruf wählen',
          'Chiamare i soccorsi',
          'Llamar a emergencias',
          'Chamar ajuda',
        )[locale],
        words(
          'Masser le cœur',
          'Press on the chest',
          'Herzdruckmassage',
          'Massaggiare il cuore',
          'Comprimir el pecho',
          'Comprimir o peito',
        )[locale],
      ],
    },
  },
  {
    kind: 'cloze',
    front: words(
      'Dans toute l’Europe, le numéro d’urgence est le {{1}}.',
      'All over Europe the emergency number is {{1}}.',
      'In ganz Europa lautet die Notrufnummer {{1}}.',
      'In tutta Europa il numero di emergenza è il {{1}}.',
      'En toda Europa, el número de emergencias es el {{1}}.',
      'Em toda a Europa, o número de emergência é o {{1}}.',
    )[locale],
    body: { blanks: [{ answers: ['112'] }] },
  },
  {
    kind: 'mcq',
    front: words(
      'Que faire d’abord en cas de brûlure ?',
      'What helps a burn first?',
      'Was hilft bei einer Verbrennung zuerst?',
      'Che cosa aiuta subito in caso di ustione?',
      '¿Qué ayuda primero en una quemadura?',
      'O que ajuda primeiro numa queimadura?',
    )[locale],
    body: {
      choices: [
        {
          text: words(
            'De l’eau fraîche',
            'Cool water',
            'Kühles Wasser',
            'Acqua fresca',
            'Agua fresca',
            'Água fresca',
          )[locale],
          correct: true,
        },
        {
          text: words('De la glace', 'Ice', 'Eis', 'Ghiaccio', 'Hielo', 'Gelo')[locale],
          why: words(
            'La glace abîme encore plus la peau.',
            'Ice harms the skin even more.',
            'Eis schädigt die Haut noch mehr.',
            'Il ghiaccio danneggia ancora di più la pelle.',
            'El hielo daña aún más la piel.',
            'O gelo danifica ainda mais a pele.',
          )[locale],
        },
        {
          text: words('Du beurre', 'Butter', 'Butter', 'Burro', 'Mantequilla', 'Manteiga')[locale],
          why: words(
            'La graisse retient la chaleur.',
            'Fat keeps the heat in.',
            'Fett hält die Hitze fest.',
            'Il grasso trattiene il calore.',
            'La grasa retiene el calor.',
            'A gordura retém o calor.',
          )[locale],
        },
      ],
    },
  },
  {
    kind: 'basic',
    front: words(
      'À quel rythme masse-t-on le cœur ?',
      'How fast does one press on the chest?',
      'Wie schnell drückt man bei der Herzdruckmassage?',
      'A che ritmo si massaggia il cuore?',
      '¿A qué ritmo se comprime el pecho?',
      'A que ritmo se comprime o peito?',
    )[locale],
    back: words(
      '100 à 120 fois par minute',
      '100 to 120 times a minute',
      '100 bis 120 Mal pro Minute',
      'Da 100 a 120 volte al minuto',
      'De 100 a 120 veces por minuto',
      '100 a 120 vezes por minuto',
    )[locale],
  },
];

export function makeFirstDecks(service: Service, accountId: string, locale: Locale): void {
  const from = { threadId: null, runId: null };
  const cards = (of: readonly unknown[]): NewCard[] =>
    of.map((contents) => ({ contents: v.parse(cardContents, contents) }));
  makeDeck(
    service,
    accountId,
    { ...from, name: FIRST_AID[locale], subject: HEALTH[locale] },
    cards(firstAid(locale)),
  );
  makeDeck(
    service,
    accountId,
    { ...from, name: CAPITALS[locale], subject: GEOGRAPHY[locale] },
    cards(capitals(locale)),
  );
}
