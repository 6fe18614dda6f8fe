import {
  address,
  code,
  colour,
  count,
  flag,
  list,
  named,
  needed,
  number,
  oneOf,
  picture,
  prose,
  readMembers,
  text,
  texts,
  variable,
  type Members,
  type RecordOf,
} from './members.ts';

// Everything that can ask, show or do something on a slide or in a lesson. Colours are hexadecimal digits without "#".

const RETRY = { allowRetry: flag(), maxAttempts: count() };
const OPTION = { text: text(), correct: flag(), feedback: text() };
const VERDICT = { feedbackCorrect: text(), feedbackIncorrect: text() };

export const MEMBERS = {
  mcq: {
    question: text(),
    options: list(OPTION),
    multiple: flag(),
    shuffle: flag(),
    sampleN: count(),
    points: count(),
    ...RETRY,
  },
  trueFalse: {
    statement: text(),
    correct: flag(),
    trueFeedback: text(),
    falseFeedback: text(),
    points: count(),
    ...RETRY,
  },
  /** The template names its blanks: "Paris lies on the {{b1}}." */
  fillBlank: {
    template: text(),
    blanks: list({
      id: text(),
      correct: texts,
      caseSensitive: flag(),
      dropdown: flag(),
      options: texts,
    }),
    points: count(),
    ...VERDICT,
    ...RETRY,
  },
  matching: {
    question: text(),
    pairs: list({
      left: text(),
      right: text(),
      leftImage: picture,
      rightImage: picture,
      /** What pictures without a text show. */
      leftAlt: text(),
      rightAlt: text(),
    }),
    shuffle: flag(),
    points: count(),
    ...VERDICT,
    ...RETRY,
  },
  openQuestion: {
    question: needed(text()),
    placeholder: text(),
    sampleAnswer: prose,
    minLength: count(),
  },
  /** In the right order. */
  sorting: {
    question: text(),
    items: named('i', { id: text(), text: text(), image: picture, alt: text() }),
    numbered: flag(),
    points: count(),
    ...VERDICT,
    ...RETRY,
  },
  likert: {
    prompt: text(),
    statements: named('s', {
      id: text(),
      text: text(),
      correctValue: text(),
      feedback: text(),
    }),
    scaleMin: number(1),
    scaleMax: number(5),
    leftLabel: text(),
    rightLabel: text(),
  },
  sliderQuiz: {
    question: needed(text()),
    min: number(0),
    max: number(100),
    step: number(1),
    unit: text(),
    correctValue: number(0),
    tolerance: number(0),
    points: count(),
    ...VERDICT,
    ...RETRY,
  },
  /** Words that can be chosen stand in double braces: "The {{cat}} {{sleeps}}." */
  hotText: {
    question: text(),
    template: text(),
    correctTokens: texts,
    singleSelect: flag(),
    points: count(),
    ...VERDICT,
    ...RETRY,
  },
  dragDrop: {
    question: text(),
    items: named('i', { id: text(), text: text(), image: picture, alt: text() }),
    categories: named('c', { id: text(), label: text(), acceptIds: texts }),
    points: count(1),
    ...VERDICT,
    ...RETRY,
  },
  draggable: { label: needed(text()), payload: needed(text()) },
  dropZone: {
    label: text(),
    acceptPayloads: needed(texts),
    variant: oneOf('outline', 'filled'),
    color: colour,
    borderColor: colour,
    borderRadius: number(0),
    dropOnce: flag(),
    highlightOnHover: flag(),
  },
  /** Places on a picture of 1000 by 1000, and in the same order which of them are right. */
  imageHotspot: {
    question: needed(text()),
    imageSrc: needed(picture),
    /** What the picture shows, for those who do not see it. */
    alt: text(),
    spots: list({ x: number(500, 0), y: number(500, 0), radius: number(100, 0) }),
    options: list({ correct: flag(), feedback: text() }),
    multiple: flag(),
    points: count(1),
    showHints: flag(true),
    sampleN: count(),
    ...RETRY,
  },
  flipCard: { front: needed(prose), back: needed(prose), frontLabel: text(), backLabel: text() },
  accordion: { items: list({ title: text(), body: text(), image: picture }) },
  tabs: { items: list({ label: text(), content: text(), image: picture }) },
  carousel: { items: list({ title: text(), caption: text(), image: picture, alt: text() }) },
  flashcards: { items: list({ front: text(), back: text(), image: picture }) },
  timeline: { items: list({ date: text(), title: text(), body: text(), image: picture }) },
  beforeAfter: {
    before: needed(picture),
    after: needed(picture),
    beforeLabel: text(),
    afterLabel: text(),
  },
  gauge: {
    label: text(),
    style: oneOf('bar', 'hearts', 'stars', 'tokens', 'segments', 'circle'),
    max: number(100),
    value: number(0),
    showValue: flag(true),
    bindVar: variable,
  },
  counter: { label: text(), value: number(0), prefix: text(), suffix: text(), color: colour },
  progressBar: {
    label: text(),
    value: number(0),
    maxValue: number(100),
    barColor: colour,
    showLabel: flag(true),
  },
  result: {
    title: text(),
    passThreshold: number(0),
    passMessage: text(),
    failMessage: text(),
    color: colour,
  },
  code: { source: needed(code), language: text(), caption: text(), lineNumbers: flag() },
  button: {
    label: needed(text()),
    url: address,
    variant: oneOf('filled', 'outlined', 'ghost', 'gradient'),
    color: colour,
  },
  hotspot: { content: needed(prose), color: colour, onHover: flag() },
  tooltip: {
    text: needed(text()),
    position: oneOf('right', 'left', 'top', 'bottom'),
    bgColor: colour,
  },
  navArrows: { prevLabel: text(), nextLabel: text(), showLabels: flag(true) },
  timer: { label: text(), durationS: number(60), countUp: flag(), color: colour },
  divider: {
    style: oneOf('solid', 'dashed', 'dotted'),
    color: colour,
    thickness: number(2),
    label: text(),
  },
  quiz: {
    title: text(),
    instruction: text(),
    role: text('none'),
    poolSize: count(),
    shuffleQuestions: flag(),
    shuffleOptions: flag(),
    maxAttempts: count(),
    passingScore: count(),
    timePerQuestion: count(),
    feedbackPass: text(),
    feedbackFail: text(),
    questions: list({
      id: text(),
      question: text(),
      multiple: flag(),
      points: count(),
      options: list(OPTION),
    }),
  },
  survey: {
    question: text(),
    instruction: text(),
    mode: oneOf('single', 'multi', 'openText'),
    options: list({ text: text(), value: text() }),
    allowSkip: flag(),
    feedback: text(),
    saveKey: text(),
  },
  scenario: {
    scored: flag(),
    scenes: list({
      id: text(),
      scene: text(),
      characterName: text(),
      characterImage: picture,
      choices: list({
        text: text(),
        feedback: text(),
        correct: flag(),
        points: count(),
        nextSceneId: text(),
      }),
    }),
  },
  reflection: { prompt: needed(prose), placeholder: text() },
  process: { steps: list({ title: text(), description: text() }) },
  buttonStack: {
    buttons: list({ label: text(), variant: text('filled'), color: colour }),
  },
  xapiEvent: { verb: needed(text()), objectId: text() },
} as const satisfies Readonly<Record<string, Members>>;

export type InteractiveKind = keyof typeof MEMBERS;
export type BlockRecord<Kind extends InteractiveKind> = RecordOf<(typeof MEMBERS)[Kind]>;

export const isKind = (kind: string): kind is InteractiveKind => Object.hasOwn(MEMBERS, kind);

/** What a block says about itself, with all members of its kind. */
export const readBlock = <Kind extends InteractiveKind>(
  kind: Kind,
  stored: unknown,
): BlockRecord<Kind> => readMembers<(typeof MEMBERS)[Kind]>(MEMBERS[kind], stored);
