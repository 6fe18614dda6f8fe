import * as v from 'valibot';
import { mediaRef } from './media.ts';

// What each kind of object can say of itself. Words that nobody wrote are left to whoever draws it, in the language of
// the page; so are sizes and colours that follow others.

const flag = (usual: boolean) => v.optional(v.boolean(), usual);
const number = (usual: number) => v.optional(v.number(), usual);
const some = v.optional(v.number());
const text = v.optional(v.string());
const words = v.optional(v.string(), '');
const media = v.optional(mediaRef);
const texts = v.array(v.string());
const oneOf = <const Names extends readonly [string, ...string[]]>(...names: Names) =>
  v.optional(v.picklist(names), names[0]);

/** As style sheets write it, or the name of a colour of the design. */
const anyColour = v.union([v.string(), v.looseObject({ token: v.string() })]);
export type CompositionColour = v.InferOutput<typeof anyColour>;
const colour = (usual: string) => v.optional(anyColour, usual);
const ownColour = v.optional(anyColour);

/** Numbers are written into tables as they are. */
const cells = v.array(
  v.pipe(
    v.union([v.string(), v.number()]),
    v.transform((cell) => String(cell)),
  ),
);

/** The look of what people answer. */
const visualStyle = v.optional(v.record(v.string(), v.union([v.string(), v.number()])));

const ground = {
  color: ownColour,
  gradient: text,
  image: media,
  video: media,
  objectFit: v.optional(v.string(), 'cover'),
  overlay: text,
};
export const slideBackground = v.looseObject({
  variant: oneOf('solid', 'gradient', 'image', 'video'),
  ...ground,
});

const repeated = {
  allowRetry: flag(false),
  maxAttempts: some,
  maxAttemptsMessage: text,
  persistAnswers: flag(false),
  visualStyle,
};

const reflow = v.looseObject({
  group: v.string(),
  index: number(0),
  role: v.optional(v.string(), ''),
  affordance: v.optional(v.looseObject({ open: words, closed: words })),
});

/** Where it stands, in pixels of the canvas or from the corner of its panel. */
export const frame = {
  id: v.string(),
  x: number(0),
  y: number(0),
  w: v.pipe(v.number(), v.minValue(0)),
  h: v.pipe(v.number(), v.minValue(0)),
  /** Degrees. */
  rotation: number(0),
  /** Those with more stand in front. */
  z: number(0),
  visible: flag(true),
  locked: flag(false),
  reflow: v.optional(reflow),
};

const kind = <Type extends string, Props extends v.ObjectEntries>(type: Type, props: Props) =>
  v.looseObject({ ...frame, type: v.literal(type), props: v.looseObject(props) });

/** All but panels, which hold others. */
export const singleObject = v.variant('type', [
  kind('text', {
    content: words,
    verticalAlign: oneOf('top', 'middle', 'bottom'),
    fontSize: some,
    fontFamily: text,
    fontWeight: v.optional(v.union([v.string(), v.number()])),
    fontStyle: text,
    textAlign: text,
    textTransform: text,
    textShadow: text,
    color: colour('var(--dv-old-text)'),
    backgroundColor: ownColour,
    lineHeight: number(1.4),
    letterSpacing: some,
    padding: some,
    borderRadius: some,
  }),
  kind('image', {
    image: media,
    src: text,
    url: text,
    alt: words,
    objectFit: v.optional(v.string(), 'cover'),
    borderRadius: some,
    border: text,
    shadow: text,
    filter: text,
  }),
  kind('shape', {
    shape: v.optional(v.string(), 'rectangle'),
    fill: colour('var(--dv-old-primary)'),
    stroke: ownColour,
    strokeWidth: some,
    borderRadius: some,
    shadow: text,
  }),
  kind('icon', {
    icon: text,
    glyph: v.optional(v.looseObject({ body: v.string(), width: some, height: some, view: text })),
    size: number(48),
    color: colour('var(--dv-old-primary)'),
    strokeWidth: some,
    backgroundColor: ownColour,
    backgroundShape: v.optional(v.string(), 'circle'),
    backgroundPadding: number(12),
  }),
  kind('video', {
    video: media,
    autoplay: flag(false),
    muted: flag(false),
    loop: flag(false),
    controls: flag(true),
    objectFit: v.optional(v.string(), 'contain'),
    borderRadius: some,
  }),
  kind('embed', { url: words, allowFullscreen: flag(true), border: text, borderRadius: some }),
  kind('table', {
    headers: v.optional(cells, []),
    rows: v.optional(v.array(cells), []),
    fontSize: number(16),
    cellPadding: number(10),
    headerBg: colour('var(--dv-old-primary)'),
    headerColor: colour('var(--dv-old-text-inverse)'),
    borderColor: colour('var(--dv-old-border)'),
    stripedRows: flag(false),
  }),
  kind('code', {
    code: words,
    language: text,
    fontSize: number(14),
    theme: oneOf('dark', 'light'),
    borderRadius: number(8),
    showLineNumbers: flag(false),
    highlightLines: v.optional(v.array(v.number()), []),
  }),
  kind('counter', {
    from: number(0),
    to: number(0),
    duration: number(2000),
    decimals: number(0),
    separator: words,
    prefix: words,
    suffix: words,
    fontSize: number(48),
    fontWeight: v.optional(v.union([v.string(), v.number()]), 700),
    color: colour('var(--dv-old-primary)'),
  }),
  kind('progress', {
    value: number(0),
    maxValue: number(100),
    barColor: colour('var(--dv-old-primary)'),
    trackColor: colour('var(--dv-old-border)'),
    height: number(24),
    borderRadius: number(12),
    showLabel: flag(false),
    labelFormat: oneOf('percent', 'value', 'custom'),
    customLabel: words,
    animated: flag(true),
  }),
  kind('timer', {
    duration: number(0),
    direction: oneOf('down', 'up'),
    autoStart: flag(true),
    format: oneOf('mm:ss', 'seconds', 'hh:mm:ss'),
    fontSize: number(36),
    color: colour('var(--dv-old-text, #1e293b)'),
    warningColor: colour('var(--dv-old-error, #ef4444)'),
    dangerColor: ownColour,
    showProgress: flag(false),
  }),
  kind('tooltip', {
    content: words,
    position: oneOf('top', 'bottom', 'left', 'right'),
    backgroundColor: colour('var(--dv-old-surface-dark, #1e293b)'),
    textColor: colour('#fff'),
    fontSize: number(14),
    maxWidth: number(280),
    arrow: flag(true),
  }),
  kind('background', {
    variant: oneOf('solid', 'gradient', 'image', 'video', 'pattern'),
    ...ground,
    color: colour('#ffffff'),
    gradient: v.optional(v.string(), 'linear-gradient(135deg, #667eea, #764ba2)'),
    pattern: text,
  }),
  kind('clip_shape', { shape: text, borderRadius: some, customPath: text, targetId: text }),
  kind('divider', {
    color: colour('var(--dv-old-border, #e2e8f0)'),
    thickness: number(2),
    variant: oneOf('line', 'dashed', 'dotted', 'gradient', 'wave', 'zigzag'),
    direction: oneOf('horizontal', 'vertical'),
    opacity: number(1),
  }),
  kind('drag_source', {
    payload: words,
    variant: text,
    label: text,
    iconSvg: text,
    imageSrc: words,
    shape: v.optional(v.string(), 'rect'),
    color: colour('var(--dv-old-surface, #fff)'),
    borderColor: colour('var(--dv-old-primary, #2563eb)'),
    consumeOnDrop: flag(false),
  }),
  kind('drop_zone', {
    label: text,
    acceptPayloads: v.optional(texts, []),
    dropOnce: flag(false),
    highlightOnHover: flag(true),
    variant: v.optional(v.string(), 'outline'),
    color: colour('transparent'),
    borderColor: colour('var(--dv-old-primary, #2563eb)'),
    borderRadius: number(10),
  }),
  kind('audio', {
    audio: media,
    showPlayer: flag(true),
    playerStyle: oneOf('mini', 'full', 'waveform'),
    autoplay: flag(false),
    loop: flag(false),
    backgroundColor: ownColour,
    borderRadius: some,
  }),
  kind('nav_arrows', {
    size: number(48),
    color: colour('rgba(255,255,255,0.8)'),
    style: oneOf('circle', 'pill', 'arrow', 'chevron'),
    showPrev: flag(true),
    showNext: flag(true),
  }),
  kind('flip_card', {
    front: words,
    back: words,
    frontLabel: text,
    backLabel: text,
    hint: text,
    fontFamily: v.optional(v.string(), 'var(--dvi-font)'),
    fontSize: some,
    backFontSize: some,
    frontBackground: colour('var(--dvi-accent)'),
    backBackground: colour('var(--dv-old-surface)'),
    frontColor: colour('var(--dv-old-text-inverse)'),
    backColor: colour('var(--dvi-text)'),
    accentColor: colour('var(--dv-old-accent, var(--dv-old-secondary))'),
    borderColor: colour('color-mix(in srgb, var(--dvi-accent) 22%, var(--dv-old-border))'),
    borderRadius: number(32),
    visualStyle,
  }),
  kind('true_false', {
    statement: words,
    correct: v.optional(v.boolean()),
    points: number(1),
    trueFeedback: text,
    falseFeedback: text,
    fontSize: some,
    ...repeated,
  }),
  kind('drag_drop', {
    variant: oneOf('categorize', 'order', 'place_on_image'),
    items: v.optional(v.array(v.looseObject({ id: v.string(), text: v.string() })), []),
    sampleN: some,
    categories: v.optional(
      v.array(v.looseObject({ id: v.string(), label: words, acceptIds: v.optional(texts, []) })),
      [],
    ),
    correctOrder: v.optional(texts, []),
    /** In percent of the picture. */
    dropZones: v.optional(
      v.array(
        v.looseObject({
          id: v.string(),
          acceptId: v.string(),
          label: words,
          x: v.number(),
          y: v.number(),
          w: v.number(),
          h: v.number(),
        }),
      ),
      [],
    ),
    backgroundImage: media,
    points: number(1),
    feedback: v.optional(v.looseObject({ correct: text, incorrect: text })),
    ...repeated,
  }),
  kind('open_question', {
    question: words,
    placeholder: text,
    minLength: number(8),
    sampleAnswer: text,
    feedback: v.optional(v.looseObject({ submitted: text })),
    points: number(0),
    visualStyle,
  }),
  kind('result', {
    title: text,
    passingScore: number(60),
    passMessage: text,
    failMessage: text,
    showPercentage: flag(true),
    showScore: flag(true),
    showCorrectCount: flag(false),
    showDetailedFeedback: flag(false),
    showRetryButton: flag(false),
    backgroundColor: colour('rgba(255,255,255,0.96)'),
    borderRadius: number(24),
  }),
]);
export type SingleObject = v.InferOutput<typeof singleObject>;

export const panelObject = kind('panel', {
  backgroundColor: ownColour,
  border: text,
  borderRadius: some,
  shadow: text,
});
type Panel = v.InferOutput<typeof panelObject>;

export type PanelObject = Panel & { props: { children: CompositionObject[] } };

export type CompositionObject = SingleObject | PanelObject;
