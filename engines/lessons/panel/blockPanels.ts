import type { FlowBlockType } from '../flow/blocks.ts';
import { CHECK_PANEL_FIELDS } from './checkFields.ts';
import { DIAGRAM_KINDS } from './diagramKinds.ts';
import type { PanelField } from './panelField.ts';

type More<Input extends PanelField['input']> = Omit<
  PanelField & { input: Input },
  'key' | 'input' | 'label' | 'choices'
>;

const line = (key: string, label: string, more?: More<'line'>): PanelField => ({
  key,
  input: 'line',
  label,
  ...more,
});
const flag = (key: string, label: string, more?: More<'flag'>): PanelField => ({
  key,
  input: 'flag',
  label,
  ...more,
});
const number = (key: string, label: string, more?: More<'number'>): PanelField => ({
  key,
  input: 'number',
  label,
  ...more,
});
/** Each value with the key of its name. */
const choice = (
  key: string,
  label: string,
  names: Readonly<Record<string, string>>,
  more?: More<'choice'>,
): PanelField => ({
  key,
  input: 'choice',
  label,
  choices: Object.entries(names).map(([value, name]) => ({ value, label: name })),
  ...more,
});

const [right, wrong, points, objective] = CHECK_PANEL_FIELDS;
const looks = (...variant: string[]) => ({ only: { variant } });

/**
 * What a block has beside its look that nobody writes in the block itself. Every member of a type is either here or in the editor
 * of the type.
 */
export const BLOCK_PANELS: Readonly<Partial<Record<FlowBlockType, readonly PanelField[]>>> = {
  heading: [line('subtitle', 'pnlSubtitle')],
  table: [line('caption', 'pnlCaption')],
  statement: [
    choice('accentColor', 'pnlColour', {
      primary: 'pnlColourPrimary',
      accent: 'pnlColourAccent',
      success: 'pnlColourSuccess',
      warning: 'pnlColourWarning',
      error: 'pnlColourError',
    }),
    { key: 'icon', input: 'icon', label: 'pnlIcon', ...looks('d') },
  ],
  quote: [
    { key: 'image', input: 'picture', label: 'pnlPicture', ...looks('b', 'c') },
    line('author', 'pnlQuoteAuthor', looks('a', 'b', 'c')),
    line('role', 'pnlQuoteRole', looks('a', 'b', 'c')),
    {
      key: 'quotes',
      input: 'quotes',
      label: 'pnlQuotes',
      hint: 'pnlQuotesHint',
      ...looks('d'),
    },
  ],
  image: [line('credit', 'pnlCredit'), line('license', 'pnlLicense')],
  carousel: [
    flag('autoplay', 'pnlAutoplay'),
    number('interval', 'pnlInterval', { times: 1000, only: { autoplay: ['true'] } }),
  ],
  video: [
    { key: 'transcript', input: 'lines', label: 'pnlTranscript', ...looks('with_transcript') },
  ],
  audio: [{ key: 'transcript', input: 'lines', label: 'pnlTranscript' }],
  embed: [number('height', 'pnlHeightPixels')],
  accordion: [flag('multiple', 'pnlSeveralOpen')],
  mcq: CHECK_PANEL_FIELDS,
  multiple_response: [
    right,
    {
      key: 'feedbackPartial',
      input: 'lines',
      label: 'pnlFeedbackPartial',
      hint: 'pnlFeedbackPartialHint',
    },
    wrong,
    points,
    objective,
  ],
  fill_blank: [
    flag('caseSensitive', 'pnlCaseSensitive', looks('text_input')),
    ...CHECK_PANEL_FIELDS,
  ],
  matching: CHECK_PANEL_FIELDS,
  sorting: CHECK_PANEL_FIELDS,
  labeled_graphic: [
    choice('mode', 'pnlMarksMode', { explore: 'pnlMarksExplore', find_all: 'pnlMarksFind' }),
    ...CHECK_PANEL_FIELDS.map((field) => ({ ...field, only: { mode: ['find_all'] } })),
  ],
  chart: [
    choice('kind', 'pnlChartKind', {
      bar: 'pnlChartBar',
      line: 'pnlChartLine',
      area: 'pnlChartArea',
      pie: 'pnlChartPie',
      doughnut: 'pnlChartDoughnut',
      scatter: 'pnlChartScatter',
      radar: 'pnlChartRadar',
    }),
    flag('dir', 'pnlChartLying', { only: { kind: ['bar'] } }),
  ],
  mermaid_diagram: [
    { key: 'kind', input: 'choice', label: 'pnlDiagramKind', choices: DIAGRAM_KINDS },
  ],
  divider: [
    { key: 'icon', input: 'icon', label: 'pnlIcon', ...looks('icon') },
    line('number', 'pnlNumber', looks('numbered')),
    line('label', 'pnlText', looks('numbered')),
  ],
  button: [
    line('href', 'pnlHref', { hint: 'pnlHrefHint' }),
    { key: 'icon', input: 'icon', label: 'pnlIcon' },
    choice('revealMode', 'pnlReveal', {
      fade: 'pnlRevealFade',
      blur: 'pnlRevealBlur',
      slide_down: 'pnlRevealSlide',
    }),
  ],
  attachment: [line('icon', 'pnlSign', { offered: ['📎', '📄', '📊', '🖼️', '🎧', '🎬', '🗜️'] })],
  code_snippet: [
    line('language', 'pnlCodeLanguage', {
      offered:
        'bash c c++ c# css go html java javascript json kotlin php python r ruby rust sql swift text typescript yaml'.split(
          ' ',
        ),
    }),
    line('title', 'pnlCodeTitle'),
  ],
  scenario: [flag('scored', 'pnlScored', { hint: 'pnlScoredHint' }), objective],
  hero_cover: [
    line('eyebrow', 'pnlEyebrow'),
    choice('height', 'pnlHeight', {
      medium: 'pnlHeightMedium',
      short: 'pnlHeightShort',
      tall: 'pnlHeightTall',
      screen: 'pnlHeightScreen',
    }),
    choice('width', 'pnlWidth', { normal: 'pnlWidthText', full: 'pnlWidthFull' }),
    choice('shape', 'pnlShape', {
      none: 'pnlShapeNone',
      wave: 'pnlShapeWave',
      curve: 'pnlShapeCurve',
      slope: 'pnlShapeSlope',
    }),
    choice('overlay', 'pnlOverlay', {
      medium: 'pnlOverlayMedium',
      none: 'pnlOverlayNone',
      light: 'pnlOverlayLight',
      dark: 'pnlOverlayDark',
    }),
    flag('parallax', 'pnlParallax'),
  ],
  progress_marker: [line('label', 'pnlTitle')],
  callout: [
    choice('kind', 'pnlCalloutKind', {
      info: 'pnlCalloutInfo',
      tip: 'pnlCalloutTip',
      warning: 'pnlCalloutWarning',
      danger: 'pnlCalloutDanger',
      success: 'pnlCalloutSuccess',
    }),
    line('title', 'pnlTitle'),
  ],
  before_after: [number('initial', 'pnlInitial', { max: 100 })],
  reflection_prompt: [
    line('placeholder', 'pnlPlaceholder', { hint: 'pnlPlaceholderHint' }),
    number('min_chars', 'pnlMinChars'),
    flag('persist', 'pnlPersist', { hint: 'pnlPersistHint' }),
    line('save_key', 'pnlSaveKey', { hint: 'pnlSaveKeyHint' }),
  ],
  xapi_event: [
    line('verb', 'pnlVerb', {
      hint: 'pnlVerbHint',
      offered: ['experienced', 'attempted', 'answered', 'completed', 'passed', 'shared'],
    }),
    line('label', 'pnlEventLabel'),
  ],
  quiz: [
    { key: 'feedbackPass', input: 'lines', label: 'pnlFeedbackPass' },
    { key: 'feedbackFail', input: 'lines', label: 'pnlFeedbackFail' },
    number('passingScore', 'pnlPassingScore', { times: 0.01, max: 100 }),
    number('maxAttempts', 'pnlMaxAttempts', { hint: 'pnlNoLimitHint' }),
    number('timePerQuestion', 'pnlTimePerQuestion', { hint: 'pnlNoLimitHint' }),
    number('poolSize', 'pnlPoolSize', { hint: 'pnlPoolSizeHint' }),
    flag('shuffleQuestions', 'pnlShuffleQuestions'),
    flag('shuffleOptions', 'pnlShuffleOptions'),
    objective,
    choice(
      'role',
      'pnlQuizRole',
      { '': 'pnlQuizAlone', pretest: 'pnlQuizBefore', posttest: 'pnlQuizAfter' },
      { hint: 'pnlQuizRoleHint' },
    ),
  ],
};
