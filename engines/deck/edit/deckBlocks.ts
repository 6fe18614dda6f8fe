import { MEMBERS, type BlockRecord, type InteractiveKind } from '../../lessons/kinds/blockKinds.ts';
import { DeckTexts } from './deckTexts.ts';
import { addBlock, changeBlock, updateBlock } from './learning/blocks.ts';
import { unpackBlock, unpackMembers, unpackSpots } from './learning/packed.ts';
import { removeRecord } from './learning/records.ts';

/** Numbers for numbers and flags, texts for all else; "" takes an argument that says nothing. */
type Told<Kind extends InteractiveKind, Name> = Name extends keyof BlockRecord<Kind>
  ? BlockRecord<Kind>[Name] extends number | boolean
    ? number | boolean
    : string
  : string | number;

const VERDICT = ['feedbackCorrect', 'feedbackIncorrect'] as const;

/**
 * What asks, shows or does something on a slide. It belongs to the shape that its link names, as "<slide>/<shape id>". Updates
 * answer false when there is no such block of their kind. What their arguments don't carry stays as it is, and arguments that
 * are left over say nothing. `learning/packed.ts` has how lists are told.
 */
export class DeckBlocks extends DeckTexts {
  /** `InteractiveObject[]`, with the fields of each kind beside its own. */
  elearningObjectsJson(): string {
    return JSON.stringify(this.now.blockTexts.blocks());
  }

  /** Answers its id; "" when no slide has that link. */
  addInteractive(link: string, kind: string): string {
    return this.#has(link) ? addBlock(this, link, kind) : '';
  }

  addMcq(link: string, question: string, options: string): boolean {
    const asked = unpackMembers(MEMBERS.mcq, ['question', 'options'], [question, options]);
    return this.#has(link) && addBlock(this, link, 'mcq', asked) !== '';
  }

  removeInteractive(id: string): boolean {
    return removeRecord(this, 'objects', id);
  }

  /**
   * The block as it was opened and as it is wanted, both as JSON. Only what differs is written, so that what others did since
   * then stays. The items of lists keep the `k` by which they were told; new ones have none.
   */
  updateInteractive(id: string, opened: string, saved: string): boolean {
    return updateBlock(this, id, Object(JSON.parse(opened)), Object(JSON.parse(saved)));
  }

  // Told member by member

  readonly updateMcq = this.#by(
    'mcq',
    'question',
    'options',
    'multiple',
    'shuffle',
    'sampleN',
    'points',
  );
  readonly updateTrueFalse = this.#by(
    'trueFalse',
    'statement',
    'correct',
    'trueFeedback',
    'falseFeedback',
    'points',
  );
  readonly updateFillBlank = this.#by('fillBlank', 'template', 'blanks', 'points', ...VERDICT);
  readonly updateMatching = this.#by('matching', 'pairs', 'shuffle', 'points', ...VERDICT);
  readonly updateSorting = this.#by('sorting', 'items', 'numbered', 'points', ...VERDICT);
  readonly updateDragDrop = this.#by('dragDrop', 'items', 'categories', 'points', ...VERDICT);
  readonly updateOpenQuestion = this.#by(
    'openQuestion',
    'question',
    'placeholder',
    'sampleAnswer',
    'minLength',
  );
  readonly updateSliderQuiz = this.#by(
    'sliderQuiz',
    'question',
    'min',
    'max',
    'step',
    'correctValue',
    'tolerance',
    'unit',
    'points',
  );
  readonly updateHotText = this.#by(
    'hotText',
    'question',
    'template',
    'correctTokens',
    'singleSelect',
    'points',
  );
  readonly updateLikert = this.#by(
    'likert',
    'prompt',
    'statements',
    'scaleMin',
    'scaleMax',
    'leftLabel',
    'rightLabel',
  );
  readonly updateDraggable = this.#by('draggable', 'label', 'payload');
  readonly updateDropZone = this.#by(
    'dropZone',
    'acceptPayloads',
    'label',
    'variant',
    'color',
    'borderColor',
    'borderRadius',
    'dropOnce',
    'highlightOnHover',
  );
  readonly updateFlipCard = this.#by('flipCard', 'front', 'back', 'frontLabel', 'backLabel');
  readonly updateGauge = this.#by('gauge', 'label', 'style', 'max', 'bindVar', 'showValue');
  readonly updateCounter = this.#by('counter', 'value', 'prefix', 'suffix', 'label', '', 'color');
  readonly updateProgressBar = this.#by(
    'progressBar',
    'value',
    'maxValue',
    'barColor',
    'label',
    'showLabel',
  );
  readonly updateResult = this.#by(
    'result',
    'title',
    'passThreshold',
    'passMessage',
    'failMessage',
    'color',
  );
  readonly updateCode = this.#by('code', 'source', 'language', 'lineNumbers', 'caption');
  readonly updateButton = this.#by('button', 'label', 'url', 'variant', 'color');
  readonly updateHotspot = this.#by('hotspot', 'content', 'onHover', 'color');
  readonly updateTooltip = this.#by('tooltip', 'text', 'position', 'bgColor');
  readonly updateNavArrows = this.#by('navArrows', 'prevLabel', 'nextLabel', 'showLabels');
  readonly updateTimer = this.#by('timer', 'durationS', 'countUp', 'label', 'color');
  readonly updateDivider = this.#by('divider', 'style', 'color', 'thickness', 'label');

  /** Each spot has its place, whether it is right, and what is read then. */
  updateImageHotspot(
    id: string,
    question: string,
    imageSrc: string,
    multiple: boolean | number,
    points: number,
    showHints: boolean | number,
    sampleN: number,
    spots: string,
  ): boolean {
    const names = ['question', 'imageSrc', 'multiple', 'points', 'showHints', 'sampleN'];
    const told = [question, imageSrc, multiple, points, showHints, sampleN];
    const own = unpackMembers(MEMBERS.imageHotspot, names, told);
    return changeBlock(this, id, 'imageHotspot', { ...own, ...unpackSpots(spots) });
  }

  // Told as a whole

  readonly updateQuiz = this.#whole('quiz');
  readonly updateScenario = this.#whole('scenario');
  readonly updateSurvey = this.#whole('survey');
  readonly updateReflection = this.#whole('reflection');
  readonly updateAccordion = this.#whole('accordion');
  readonly updateTabs = this.#whole('tabs');
  readonly updateCarousel = this.#whole('carousel');
  readonly updateFlashcards = this.#whole('flashcards');
  readonly updateTimeline = this.#whole('timeline');
  readonly updateBeforeAfter = this.#whole('beforeAfter');
  readonly updateProcess = this.#whole('process');
  readonly updateButtonStack = this.#whole('buttonStack');
  readonly updateXapiEvent = this.#whole('xapiEvent');

  #by<
    Kind extends InteractiveKind,
    const Names extends readonly ((keyof BlockRecord<Kind> & string) | '')[],
  >(kind: Kind, ...names: Names) {
    return (
      id: string,
      ...told: [...{ -readonly [At in keyof Names]: Told<Kind, Names[At]> }, ...unknown[]]
    ): boolean => changeBlock(this, id, kind, unpackMembers(MEMBERS[kind], names, told));
  }

  #whole(kind: InteractiveKind) {
    return (id: string, record: string): boolean =>
      changeBlock(this, id, kind, unpackBlock(kind, record));
  }

  #has(link: string): boolean {
    return this.now.indexOf(link.slice(0, link.lastIndexOf('/'))) >= 0;
  }
}
