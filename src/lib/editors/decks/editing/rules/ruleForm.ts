import type { EditorText } from '../texts/editorTexts.ts';

/** A rule while somebody edits it: what happens, what must be so, and the one thing that is done then. */
export interface RuleForm {
  trigger: string;
  /** A block, the link of a shape or a chapter; "" for the whole deck. */
  target: string;
  action: string;
  /** What the action is done to, or the sound that it plays. */
  arg: string;
  /** An amount, an address, or the number of a slide, from 1. */
  value: string;
  varSel: string;
  chapter: string;
  flashColor: string;
  /** In milliseconds; "" for what is usual. */
  flashDur: string;
  shakeIntensity: string;
  newTab: boolean;
  burstColor: string;
  burstCount: string;
  condOn: boolean;
  /** "any" where one condition is enough. */
  condMode: string;
  conds: RuleCondition[];
}

export interface RuleCondition {
  kind: string;
  not: boolean;
  var: string;
  cmp: string;
  value: string;
  chapter: string;
  /** From 1. */
  slide: string;
  /** How many items a list has, in the place of its value. */
  len: boolean;
}

export const newCondition = (): RuleCondition => ({
  kind: 'var',
  not: false,
  var: '',
  cmp: 'ge',
  value: '',
  chapter: '',
  slide: '',
  len: false,
});

export const newRuleForm = (): RuleForm => ({
  trigger: 'click',
  target: '',
  action: 'add',
  arg: '',
  value: '1',
  varSel: '',
  chapter: '',
  flashColor: '#e5484d',
  flashDur: '',
  shakeIntensity: 'medium',
  newTab: true,
  burstColor: '#ffd400',
  burstCount: '16',
  condOn: false,
  condMode: 'all',
  conds: [newCondition()],
});

interface Choice {
  value: string;
  label: EditorText;
}

export const conditionKinds = [
  { value: 'var', label: 'condVariable' },
  { value: 'chapterCompleted', label: 'trgChapterCompleted' },
  { value: 'chapterVisited', label: 'condChapterVisited' },
  { value: 'chapterProgress', label: 'condChapterProgress' },
  { value: 'chapterScore', label: 'condChapterScore' },
  { value: 'anyChapterCompleted', label: 'condAnyChapterCompleted' },
  { value: 'slideCompleted', label: 'trgSlideCompleted' },
  { value: 'slideVisited', label: 'condSlideViewed' },
] as const satisfies readonly Choice[];

/** As people write them. */
export const COMPARISONS: ReadonlyMap<string, string> = new Map([
  ['eq', '='],
  ['ne', '≠'],
  ['lt', '<'],
  ['le', '≤'],
  ['gt', '>'],
  ['ge', '≥'],
]);

/** All that a rule can wait for. */
export const TRIGGERS = [
  { value: 'correct', label: 'trgCorrect' },
  { value: 'incorrect', label: 'trgIncorrect' },
  { value: 'validated', label: 'trgValidated' },
  { value: 'complete', label: 'trgComplete' },
  { value: 'attemptExhausted', label: 'trgAttemptsUsed' },
  { value: 'slideComplete', label: 'trgSlideCompleted' },
  { value: 'perfect', label: 'trgPerfect' },
  { value: 'click', label: 'trgClick' },
  { value: 'hover', label: 'trgHover' },
  { value: 'mount', label: 'trgMount' },
  { value: 'slideEnter', label: 'trgSlideEnter' },
  { value: 'chapterComplete', label: 'trgChapterCompleted' },
  { value: 'presentationComplete', label: 'trgPresentationComplete' },
  { value: 'sessionStart', label: 'trgSessionStart' },
] as const satisfies readonly Choice[];

/** What the target of a trigger is. */
export function triggerScope(trigger: string): 'chapter' | 'slide' | 'block' {
  if (trigger === 'chapterComplete') return 'chapter';
  const isOfSlide = ['slideEnter', 'sessionStart', 'presentationComplete'].includes(trigger);
  return isOfSlide ? 'slide' : 'block';
}

/** All that a rule can do, with what it must know for that: "arg" stands for a block or shape. */
export const ACTIONS = [
  { v: 'nextSlide', needs: 'none', label: 'actNextSlide' },
  { v: 'prevSlide', needs: 'none', label: 'actPrevSlide' },
  { v: 'goto', needs: 'num', label: 'actGoto' },
  { v: 'goToChapter', needs: 'chapter', label: 'actGoToChapter' },
  { v: 'show', needs: 'arg', label: 'actShow' },
  { v: 'hide', needs: 'arg', label: 'actHide' },
  { v: 'enable', needs: 'arg', label: 'actEnable' },
  { v: 'disable', needs: 'arg', label: 'actDisable' },
  { v: 'completed', needs: 'arg', label: 'actCompleted' },
  { v: 'add', needs: 'var', label: 'actAdd' },
  { v: 'sub', needs: 'var', label: 'actSub' },
  { v: 'mul', needs: 'var', label: 'actMul' },
  { v: 'assign', needs: 'var', label: 'actAssign' },
  { v: 'flash', needs: 'flashfx', label: 'actFlash' },
  { v: 'shake', needs: 'shakefx', label: 'actShake' },
  { v: 'burst', needs: 'burstfx', label: 'actBurst' },
  { v: 'sound', needs: 'sound', label: 'actSound' },
  { v: 'openUrl', needs: 'url', label: 'actOpenUrl' },
] as const satisfies readonly { v: string; needs: string; label: EditorText }[];

export const needsOf = (actions: readonly { v: string; needs: string }[], action: string): string =>
  actions.find(({ v }) => v === action)?.needs ?? 'arg';

/** What actions are called here, by their kinds in the deck. Variables are changed by several. */
export const actionNames: ReadonlyMap<string, string> = new Map([
  ['goToSlide', 'goto'],
  ['nextSlide', 'nextSlide'],
  ['prevSlide', 'prevSlide'],
  ['goToChapter', 'goToChapter'],
  ['show', 'show'],
  ['hide', 'hide'],
  ['enable', 'enable'],
  ['disable', 'disable'],
  ['markCompleted', 'completed'],
  ['flashElement', 'flash'],
  ['shakeElement', 'shake'],
  ['burstParticles', 'burst'],
  ['playSound', 'sound'],
  ['openUrl', 'openUrl'],
]);
export const OPERATIONS: readonly string[] = ['add', 'sub', 'assign', 'mul'];
