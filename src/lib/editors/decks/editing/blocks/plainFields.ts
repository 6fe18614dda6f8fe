import { MEMBERS, type InteractiveKind } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import type { Member, Members } from '@dovrane/engines/lessons/kinds/members.ts';
import type { PlainEditorText } from '../texts/editorTexts.ts';

// Kinds whose cards are one field below the other. What a field takes follows from the table of kinds.

type Labels<Kind extends InteractiveKind> = {
  readonly [Name in keyof (typeof MEMBERS)[Kind]]?: PlainEditorText;
};

const VERDICT = {
  feedbackCorrect: 'cardReadWhenRight',
  feedbackIncorrect: 'cardReadWhenWrong',
  points: 'cardPoints',
  allowRetry: 'pnlAllowRetry',
  maxAttempts: 'pnlMaxAttempts',
} as const;

/** What the fields are called, in the order in which they stand. */
const FIELDS = {
  openQuestion: {
    question: 'pnlQuestion',
    sampleAnswer: 'rowSampleAnswer',
    placeholder: 'rowPlaceholder',
    minLength: 'rowMinLength',
  },
  sliderQuiz: {
    question: 'pnlQuestion',
    correctValue: 'rowCorrectValue',
    tolerance: 'rowTolerance',
    min: 'rowMin',
    max: 'rowMax',
    step: 'rowStep',
    unit: 'rowUnit',
    ...VERDICT,
  },
  draggable: { label: 'rowText', payload: 'rowPayload' },
  dropZone: {
    label: 'rowText',
    acceptPayloads: 'rowAccepts',
    variant: 'rowLook',
    color: 'rowColour',
    borderColor: 'rowBorderColour',
    borderRadius: 'rowRadius',
    dropOnce: 'rowDropOnce',
    highlightOnHover: 'rowHighlight',
  },
  flipCard: {
    front: 'rowFront',
    back: 'rowBack',
    frontLabel: 'rowFrontLabel',
    backLabel: 'rowBackLabel',
  },
  beforeAfter: {
    before: 'rowBefore',
    beforeLabel: 'rowBeforeLabel',
    after: 'rowAfter',
    afterLabel: 'rowAfterLabel',
  },
  gauge: {
    label: 'rowCaption',
    style: 'rowLook',
    value: 'rowValue',
    max: 'rowMax',
    bindVar: 'rowVariable',
    showValue: 'rowShowValue',
  },
  counter: {
    value: 'rowValue',
    label: 'rowCaption',
    prefix: 'rowPrefix',
    suffix: 'rowSuffix',
    color: 'rowColour',
  },
  progressBar: {
    value: 'rowValue',
    maxValue: 'rowMax',
    label: 'rowCaption',
    barColor: 'rowColour',
    showLabel: 'rowShowLabel',
  },
  result: {
    title: 'rowTitle',
    passThreshold: 'rowPassThreshold',
    passMessage: 'rowPassMessage',
    failMessage: 'rowFailMessage',
    color: 'rowColour',
  },
  code: {
    source: 'pnlBlockCode',
    language: 'rowLanguage',
    caption: 'rowCaption',
    lineNumbers: 'rowLineNumbers',
  },
  button: { label: 'rowText', url: 'rowUrl', variant: 'rowLook', color: 'rowColour' },
  hotspot: { content: 'rowText', color: 'rowColour', onHover: 'rowOnHover' },
  tooltip: { text: 'rowText', position: 'rowPosition', bgColor: 'rowColour' },
  navArrows: { prevLabel: 'rowPrevLabel', nextLabel: 'rowNextLabel', showLabels: 'rowShowLabels' },
  timer: {
    durationS: 'rowDuration',
    label: 'rowCaption',
    color: 'rowColour',
    countUp: 'rowCountUp',
  },
  divider: {
    label: 'rowText',
    style: 'rowLook',
    thickness: 'rowThickness',
    color: 'rowColour',
  },
  reflection: { prompt: 'pnlQuestion', placeholder: 'rowPlaceholder' },
  xapiEvent: { verb: 'rowVerb', objectId: 'rowObject' },
} as const satisfies { readonly [Kind in InteractiveKind]?: Labels<Kind> };

export type PlainKind = keyof typeof FIELDS;

export const isPlain = (kind: InteractiveKind): kind is PlainKind => Object.hasOwn(FIELDS, kind);

export interface PlainField {
  name: string;
  label: PlainEditorText;
  member: Member;
}

export function plainFields(kind: PlainKind): PlainField[] {
  const members: Members = MEMBERS[kind];
  return Object.entries(FIELDS[kind]).flatMap(([name, label]) => {
    const member = members[name];
    return member ? { name, label, member } : [];
  });
}

/** Fields of other cards that have to be filled in. */
const OTHERS: Readonly<Record<string, PlainEditorText>> = {
  question: 'pnlQuestion',
  imageSrc: 'rowPicture',
};

/** What a card calls a member that is still missing. */
export const labelOf = (kind: InteractiveKind, name: string): PlainEditorText =>
  (isPlain(kind) ? plainFields(kind).find((one) => one.name === name)?.label : OTHERS[name]) ??
  'rowText';

/** Among which looks and places somebody chooses. */
export const CHOICES: Readonly<Record<string, PlainEditorText>> = {
  bar: 'asBar',
  hearts: 'asHearts',
  stars: 'asStars',
  tokens: 'asTokens',
  segments: 'asSegments',
  circle: 'asCircle',
  filled: 'asFilled',
  outline: 'asOutlined',
  outlined: 'asOutlined',
  ghost: 'asGhost',
  gradient: 'asGradient',
  right: 'asRight',
  left: 'asLeft',
  top: 'asTop',
  bottom: 'asBottom',
  solid: 'asSolid',
  dashed: 'asDashed',
  dotted: 'asDotted',
};
