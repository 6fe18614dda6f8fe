import type { InteractiveKind } from '../blockKinds.ts';
import type { Stored } from '../members.ts';

export const CAPITAL = {
  question: 'Capital of Peru?',
  options: [{ text: 'Lima', correct: 1 }, { text: 'Quito' }],
};

/** As files and agents write them: with less than all members, and numbers as text. */
export const EVERY_KIND: Readonly<Record<InteractiveKind, Stored>> = {
  mcq: { ...CAPITAL, points: '2', shown: 'by an agent' },
  trueFalse: { statement: 'Lima is a capital', correct: '1' },
  fillBlank: { template: 'On the {{ b }}', blanks: [{ id: 'b', correct: 'Seine; a river' }] },
  matching: { pairs: [{ left: 'Peru', rightImage: 'lima.png', rightAlt: 'Lima' }, {}] },
  sorting: { items: [{ text: 'one' }, { id: 'own', text: 'two' }] },
  likert: { statements: [{ text: 'I like it' }], scaleMax: '7' },
  hotText: { template: 'The {{ cat }} {{sleeps}}', correctTokens: ['sleeps '] },
  dragDrop: { items: [{ text: 'cat' }], categories: [{ label: 'Pets', acceptIds: ['i1'] }] },
  quiz: { poolSize: 3, questions: [{ ...CAPITAL, points: '2' }, {}] },
  survey: {
    question: 'Did you like it?',
    saveKey: 'liked',
    options: [{ text: 'a' }, { text: 'b' }],
  },
  scenario: {
    scored: 1,
    scenes: [{ scene: 'A door', choices: [{ text: 'Open', nextSceneId: 'gone', points: 2 }] }],
  },
  accordion: { items: [{ body: 'Without a title' }, {}] },
  tabs: { items: [{ label: 'One', image: 'one.png' }] },
  flashcards: { items: [{ front: 'Peru' }] },
  timeline: { items: [{ date: 1535, title: 'Lima' }] },
  process: { steps: [{ title: 'Knock' }] },
  buttonStack: { buttons: [{ label: 'On' }] },
  imageHotspot: {
    question: 'Where?',
    imageSrc: 'bee.png',
    spots: [{ x: 2 }, {}],
    options: [{ correct: 1 }],
  },
  carousel: { items: [{ image: 'bee.png' }, {}] },
  openQuestion: { question: 'Why?' },
  sliderQuiz: { question: 'How many?', correctValue: '40', step: 8 },
  draggable: { label: 'Bee', payload: 'bee' },
  dropZone: { acceptPayloads: ['bee', ' '], borderRadius: '4' },
  flipCard: { front: 'Peru', back: 'Lima' },
  beforeAfter: { before: 'seed.png', after: 'tree.png' },
  gauge: { style: 'unknown' },
  counter: { value: '3' },
  progressBar: {},
  result: { passThreshold: '50' },
  code: { source: 'let a;' },
  button: { label: 'On' },
  hotspot: { content: 'Here' },
  tooltip: { text: 'Since 1848' },
  navArrows: {},
  timer: {},
  divider: {},
  reflection: { prompt: 'What now?' },
  xapiEvent: { verb: 'seen' },
};
