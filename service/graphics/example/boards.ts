import type { Value, Values } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';

/** The poster's colours from the sky down to the ground, and that of its sun. */
export interface Colours {
  sky: string;
  haze: string;
  hills: string;
  ground: string;
  sun: string;
}

export const BLUE: Colours = {
  sky: '#1d3557',
  haze: '#5c8fb5',
  hills: '#2a6f97',
  ground: '#14213d',
  sun: '#ffb703',
};

const HILLS = 'M0 760C160 640 330 680 470 750C600 815 700 760 794 700V1123H0Z';
const GROUND = 'M0 900C200 800 420 920 560 880C660 850 730 870 794 900V1123H0Z';

/** What has a colour of its own on the poster, as it is drawn and as it is changed. */
export const coloured = ({ sky, haze, hills, ground, sun }: Colours): Record<string, Values> => ({
  sky: {
    id: 'sky',
    gradient: {
      type: 'linear',
      angle: 90,
      stops: [
        { offset: 0, color: sky },
        { offset: 1, color: haze },
      ],
    },
  },
  sun: { id: 'sun', fill: sun },
  hills: { id: 'hills', fill: hills },
  ground: { id: 'ground', fill: ground },
  date: { id: 'date', fill: sun },
});

const { sky, sun, hills, ground, date } = coloured(BLUE);

export const POSTER: Values = {
  name: words('Affiche', 'Poster', 'Plakat', 'Manifesto', 'Cartel', 'Cartaz'),
  width: 794,
  height: 1123,
  shapes: [
    { ...sky, kind: 'rect', x: 0, y: 0, w: 794, h: 1123 },
    { ...sun, kind: 'ellipse', cx: 560, cy: 660, rx: 150, ry: 150 },
    { ...hills, kind: 'path', d: HILLS },
    { ...ground, kind: 'path', d: GROUND },
    {
      id: 'title',
      kind: 'text',
      text: '{{title}}',
      x: 64,
      y: 150,
      fontSize: 68,
      bold: true,
      lineHeight: 1.08,
      wrapWidth: 666,
      fill: '#ffffff',
    },
    {
      ...date,
      kind: 'text',
      text: words(
        '[Date], [heure]',
        '[Date], [time]',
        '[Datum], [Uhrzeit]',
        '[Data], [ora]',
        '[Fecha], [hora]',
        '[Data], [hora]',
      ),
      x: 64,
      y: 1000,
      fontSize: 34,
      bold: true,
    },
    {
      id: 'place',
      kind: 'text',
      text: words('[Lieu]', '[Place]', '[Ort]', '[Luogo]', '[Lugar]', '[Local]'),
      x: 64,
      y: 1050,
      fontSize: 28,
      fill: '#ffffff',
    },
  ],
};

const STEPS = [
  {
    name: words('Préparer', 'Prepare', 'Vorbereiten', 'Preparare', 'Preparar', 'Preparar'),
    says: words(
      'Qui fait quoi, et jusqu’à quand ?',
      'Who does what, and by when?',
      'Wer macht was, und bis wann?',
      'Chi fa che cosa, ed entro quando?',
      '¿Quién hace qué, y para cuándo?',
      'Quem faz o quê, e até quando?',
    ),
    fill: '#dbeafe',
  },
  {
    name: words('Agir', 'Act', 'Handeln', 'Agire', 'Actuar', 'Agir'),
    says: words(
      'Une chose après l’autre, en petits pas.',
      'One thing after the other, in small steps.',
      'Eins nach dem anderen, in kleinen Schritten.',
      'Una cosa alla volta, a piccoli passi.',
      'Una cosa tras otra, a pequeños pasos.',
      'Uma coisa de cada vez, em pequenos passos.',
    ),
    fill: '#fde9c9',
  },
  {
    name: words('Regarder', 'Look back', 'Zurückschauen', 'Guardare', 'Mirar atrás', 'Rever'),
    says: words(
      'Qu’est-ce qui a marché, et quoi changer ?',
      'What has worked, and what to change?',
      'Was hat geklappt, und was ändern wir?',
      'Che cosa ha funzionato, e che cosa cambiare?',
      '¿Qué ha funcionado, y qué cambiar?',
      'O que correu bem, e o que mudar?',
    ),
    fill: '#dcf5e3',
  },
] as const;

const WIDTH = 300;
const GAP = 90;
const INK = '#1d3557';

function stepShapes({ name, says, fill }: (typeof STEPS)[number], at: number): Value[] {
  const x = 60 + at * (WIDTH + GAP);
  const text = { kind: 'text', x: x + 20, wrapWidth: WIDTH - 40, align: 'center', fill: INK };
  const box = { id: `step ${at + 1}`, kind: 'rect', x, y: 260, w: WIDTH, h: 210, rx: 20, fill };
  const arrow = { kind: 'arrow', x1: x - GAP + 10, y1: 365, x2: x - 10, y2: 365, strokeWidth: 5 };
  return [
    ...(at > 0 ? [{ ...arrow, id: `arrow ${at}`, stroke: INK }] : []),
    { ...box, stroke: INK, strokeWidth: 2 },
    { ...text, id: `name ${at + 1}`, text: name, y: 325, fontSize: 32, bold: true },
    { ...text, id: `text ${at + 1}`, text: says, y: 375, fontSize: 22 },
  ];
}

export const DIAGRAM: Values = {
  name: words('Schéma', 'Diagram', 'Schaubild', 'Schema', 'Esquema', 'Esquema'),
  width: 1200,
  height: 800,
  shapes: [
    {
      id: 'heading',
      kind: 'text',
      text: '{{title}}',
      x: 60,
      y: 110,
      fontSize: 44,
      bold: true,
      wrapWidth: 1080,
      fill: INK,
    },
    ...STEPS.flatMap(stepShapes),
    {
      id: 'way back',
      kind: 'path',
      d: 'M210 490C210 700 990 700 990 490',
      stroke: INK,
      strokeWidth: 4,
      dash: 'dashed',
    },
    { id: 'back', kind: 'arrow', x1: 210, y1: 510, x2: 210, y2: 482, stroke: INK, strokeWidth: 4 },
    // Unseen, a little above the line, so that the words stand free.
    { id: 'way of words', kind: 'path', d: 'M230 470C230 664 970 664 970 470' },
    {
      id: 'again',
      kind: 'text',
      text: words(
        'et on recommence, un peu mieux',
        'and again, a little better',
        'und noch einmal, ein wenig besser',
        'e si ricomincia, un po’ meglio',
        'y otra vez, un poco mejor',
        'e outra vez, um pouco melhor',
      ),
      x: 0,
      y: 0,
      fontSize: 24,
      fill: INK,
      pathId: 'way of words',
      pathOffset: 0.32,
    },
  ],
};
