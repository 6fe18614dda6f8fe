import type { LearningRecord } from '@dovrane/engines/deck/read/learningLayer.ts';
import { listIn, recordIn, textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import { formatNumber } from '#lib/core/numberTexts.ts';
import type { EditorTranslator } from '../texts/editorTexts.ts';
import type { DeckContents } from './contents.ts';
import { explainUneditableRule } from './decodeRule.ts';
import { COMPARISONS, triggerScope, TRIGGERS } from './ruleForm.ts';

/** A rule as the pane shows it. */
export interface RuleRow {
  id: string;
  /** What happens and what is then done, as a sentence. */
  line: string;
  /** What must be so; "" without conditions. */
  only: string;
  /** What can be shown on the slide; "" for none. */
  targetId: string;
  /** Why the form cannot edit it; "" when it can. */
  why: string;
  /** What it waits for was deleted. */
  gone: boolean;
}

interface Speaker {
  contents: DeckContents;
  t: EditorTranslator;
  locale: string;
}

/** The rules that watch the slide in sight or something on it, those that watch the whole deck, and those that lost what they watched. */
export const rowsOf = (rules: readonly LearningRecord[], speaker: Speaker): RuleRow[] =>
  rules.flatMap((rule) => {
    const { contents, t } = speaker;
    const target = textIn(rule['target']);
    const slides = slidesOf(target, contents);
    if (slides && !slides.includes(contents.slide)) return [];
    const isOnSlide = target !== '' && contents.labelOf(target) !== undefined;
    return {
      id: textIn(rule['id']),
      line: ruleLine(rule, speaker),
      only: conditionLine(rule, speaker),
      targetId: isOnSlide ? target : '',
      why: explainUneditableRule(rule, t, TRIGGERS),
      gone: target !== '' && !slides,
    };
  });

/** Where a rule watches; nothing for the whole deck, and for what is gone. */
function slidesOf(target: string, contents: DeckContents): readonly number[] | undefined {
  const { blocks, elements, deckTargets, chapters, slide, slides } = contents;
  const block = blocks.find(({ id }) => id === target);
  if (block) return [block.slide];
  if (elements.some(({ link }) => link === target)) return [slide];
  if (deckTargets.includes(target)) return [];
  if (slides.includes(target)) return [slides.indexOf(target)];
  return target === '' ? undefined : chapters.find(({ id }) => id === target)?.slides;
}

/** Such as: When “Capital of Peru” is answered right: go to slide 5. */
export const ruleLine = (rule: LearningRecord, speaker: Speaker): string => {
  const actions = listIn(rule['actions']).map((action) => actionLine(recordIn(action), speaker));
  const done = new Intl.ListFormat(speaker.locale, { type: 'conjunction' }).format(actions);
  return speaker.t('evLine', { when: triggerLine(rule, speaker), done });
};

const WHEN = {
  correct: 'whenCorrect',
  incorrect: 'whenIncorrect',
  validated: 'whenValidated',
  complete: 'whenComplete',
  attemptExhausted: 'whenAttemptsUsed',
  slideComplete: 'whenSlideCompleted',
  perfect: 'whenPerfect',
  click: 'whenClick',
  hover: 'whenHover',
  mount: 'whenMount',
  chapterComplete: 'whenChapterCompleted',
} as const;

function triggerLine(rule: LearningRecord, { contents, t, locale }: Speaker): string {
  const [trigger, target] = [textIn(rule['trigger']), textIn(rule['target'])];
  const { kind, ms } = recordIn(rule['timed']);
  if (rule['timed']) {
    const s = formatNumber((Number(ms) || 0) / 1000, locale);
    return kind === 'every' ? t('whenEvery', { s }) : t('whenAfter', { s });
  }
  const isOfChapter = triggerScope(trigger) === 'chapter';
  const name = isOfChapter
    ? contents.chapters.find(({ id }) => id === target)?.name
    : contents.labelOf(target);
  const any = isOfChapter ? t('anyChapter') : t('anyQuestion');
  const gone = name === undefined ? t('goneItem') : t('evNamed', { name });
  const n = contents.slides.indexOf(target) + 1;
  if (n > 0 && trigger === 'slideEnter') return t('whenSlideOpened', { n });
  const onSlide = n > 0 ? t('questionOnSlide', { n }) : gone;
  const what = target === '' ? any : onSlide;
  const when = Object.entries(WHEN).find(([own]) => own === trigger)?.[1];
  if (when) return t(when, { what });
  if (trigger === 'varCrosses') return t('whenCrosses');
  if (trigger === 'slideEnter') return t('whenSlideEnter');
  if (trigger === 'presentationComplete') return t('whenPresentationComplete');
  return trigger === 'sessionStart' ? t('whenSessionStart') : t('whenOther', { kind: trigger });
}

const DONE_TO = {
  show: 'doShow',
  hide: 'doHide',
  enable: 'doEnable',
  disable: 'doDisable',
  markCompleted: 'doCompleted',
  flashElement: 'doFlash',
  shakeElement: 'doShake',
} as const;
const RECKONED = { add: 'doAdd', sub: 'doSub', mul: 'doMul', assign: 'doAssign' } as const;

function actionLine(action: LearningRecord, { contents, t }: Speaker): string {
  const text = (name: string) => textIn(action[name]);
  const [kind, target] = [text('kind'), text('target')];
  const named = (name: string | undefined) =>
    name === undefined ? t('goneItem') : t('evNamed', { name });
  const done = Object.entries(DONE_TO).find(([own]) => own === kind)?.[1];
  if (done) return t(done, { what: named(contents.labelOf(target)) });
  switch (kind) {
    case 'setVar': {
      const key = Object.entries(RECKONED).find(([op]) => op === (text('op') || 'assign'))?.[1];
      if (key) return t(key, { name: text('name'), value: text('value') });
      return t('doOther', { kind: text('op') });
    }
    case 'goToSlide': {
      const n = Number(action['index']) + 1;
      return n >= 1 && n <= contents.slideCount ? t('doGoto', { n }) : t('doGotoGone');
    }
    case 'goToChapter':
      return t('doGoToChapter', {
        what: named(contents.chapters.find(({ id }) => id === text('id'))?.name),
      });
    case 'nextSlide':
      return t('doNextSlide');
    case 'prevSlide':
      return t('doPrevSlide');
    case 'burstParticles':
      return t('doBurst');
    case 'playSound':
      return t('doSound', { what: named(text('sound') || text('url')) });
    case 'openUrl':
      return t('doOpenUrl', { what: text('url') });
    default:
      return t('doOther', { kind });
  }
}

function conditionLine(rule: LearningRecord, speaker: Speaker): string {
  const all = listIn(rule['conditions']);
  if (all.length === 0) return '';
  return speaker.t('evOnlyIf', { what: joined(all, 'all', speaker) });
}

const joined = (all: readonly unknown[], mode: string, speaker: Speaker): string =>
  new Intl.ListFormat(speaker.locale, {
    type: mode === 'any' ? 'disjunction' : 'conjunction',
  }).format(all.map((one) => conditionPhrase(recordIn(one), speaker)));

function conditionPhrase(condition: LearningRecord, speaker: Speaker): string {
  const { contents, t } = speaker;
  const text = (name: string) => textIn(condition[name]);
  const chapter = (id: string) => {
    const name = contents.chapters.find((one) => one.id === id)?.name;
    return name === undefined ? t('goneItem') : t('evNamed', { name });
  };
  const compared = (what: string, unit = '') =>
    `${what} ${COMPARISONS.get(text('cmp')) ?? text('cmp')} ${text('value') || '∅'}${unit}`;
  const kind = text('kind');
  switch (kind) {
    case 'var': {
      const list = /^(.*)\.length$/.exec(text('name'))?.[1];
      return compared(list === undefined ? text('name') : t('ifCount', { name: list }));
    }
    case 'not':
      return t('ifNot', { what: conditionPhrase(recordIn(condition['of']), speaker) });
    case 'all':
    case 'any':
      return joined(listIn(condition['of']), kind, speaker);
    case 'chapterCompleted':
      return t('ifChapterCompleted', { what: chapter(text('id')) });
    case 'chapterVisited':
      return t('ifChapterVisited', { what: chapter(text('id')) });
    case 'chapterProgress':
      return compared(t('ifChapterProgress', { what: chapter(text('chapter')) }), '\u00A0%');
    case 'chapterScore':
      return compared(t('ifChapterScore', { what: chapter(text('chapter')) }), '\u00A0%');
    case 'anyChapterCompleted': {
      const names = listIn(condition['ids']).map((id) => chapter(textIn(id)));
      const either = new Intl.ListFormat(speaker.locale, { type: 'disjunction' }).format(names);
      return t('ifChapterCompleted', { what: either });
    }
    case 'slideCompleted':
      return t('ifSlideCompleted', { n: text('index') });
    case 'slideVisited':
      return t('ifSlideViewed', { n: text('index') });
    default:
      return kind;
  }
}
