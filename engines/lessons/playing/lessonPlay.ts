import type { BlockState } from '../blocks/answers.ts';
import type { Block } from '../blocks/block.ts';
import { isGradedBlock, judge } from '../blocks/judge.ts';
import type { ActionContext } from '../rules/actions.ts';
import type { ProgressQueries } from '../rules/conditions.ts';
import { conditionsHold, fire, rulesIn, runRule, type DeckRule } from '../rules/deckRules.ts';
import { initialValues, type VarValue } from '../rules/values.ts';
import {
  blocksOf,
  chaptersIn,
  countedBlocks,
  percentOf,
  shownSlides,
  totalOf,
  type Chapter,
  type Lesson,
} from './lesson.ts';
import type { PlayNews } from './playNews.ts';
import type { PlayState } from './playState.ts';

/** What only the page around a play can do. */
export type PlayerActs = Omit<
  ActionContext,
  | 'vars'
  | 'initials'
  | 'progress'
  | 'show'
  | 'hide'
  | 'enable'
  | 'disable'
  | 'markCompleted'
  | 'goToChapter'
>;

/** Timers take no longer ones. */
const LONGEST_MS = 2 ** 31 - 1;

/** Plays a lesson: judges answers, and runs the rules. What became of it stands in its state, which the page draws. */
export class LessonPlay {
  readonly #lesson: Lesson;
  readonly #state: PlayState;
  readonly #acts: PlayerActs;
  readonly #tell: (news: PlayNews) => void;
  readonly #rules: DeckRule[];
  readonly #chapters: Chapter[];
  readonly #shown: number[];
  readonly #total: number;
  readonly #blocks: ReadonlyMap<string, Block>;
  readonly #counted: ReadonlySet<string>;
  readonly #timers = new Set<() => void>();
  /** Those that run because a variable has just made their conditions true. */
  readonly #crossing = new Set<DeckRule>();
  #slide = -1;
  /** The one whose rules run: they may lead on before they end. */
  #entered = 0;
  #isEntering = false;
  /** Where a rule has led while a slide was being entered. */
  #ahead: number | undefined;

  constructor(
    lesson: Lesson,
    state: PlayState,
    acts: PlayerActs = {},
    tell: (news: PlayNews) => void = () => {},
  ) {
    this.#lesson = lesson;
    this.#state = state;
    this.#acts = acts;
    this.#tell = tell;
    this.#rules = rulesIn(lesson.events);
    this.#chapters = chaptersIn(lesson);
    this.#shown = shownSlides(lesson);
    const counted = countedBlocks(lesson);
    this.#total = totalOf(counted);
    this.#counted = new Set(counted.map(({ id }) => id));
    this.#blocks = new Map(blocksOf(lesson).map((block) => [block.id, block]));
  }

  /** Before the first slide is entered. */
  begin(): void {
    this.#fire('sessionStart', '');
  }

  /** Whenever another slide is shown, also when a rule has led there. A chain of rules ends where it has been before. */
  enter(slide: number): void {
    this.#slide = slide;
    if (this.#isEntering) {
      this.#ahead = slide;
      return;
    }
    this.#isEntering = true;
    const entered = new Set<number>();
    try {
      for (
        let next: number | undefined = slide;
        next !== undefined && !entered.has(next);
        next = this.#ahead
      ) {
        entered.add(next);
        this.#ahead = undefined;
        this.stop();
        this.#enterOne(next);
      }
    } finally {
      this.#isEntering = false;
      this.#ahead = undefined;
    }
    this.#startTimers();
  }

  /** Judges what was answered. Nothing happens while there is nothing to judge. */
  validate(id: string): void {
    const [block, own] = [this.#blocks.get(id), this.#state.blocks[id]];
    if (!block || !own?.isOpen || this.#state.disabled[id]) return;
    const result = judge(block, own, this.#state.seed);
    if (!result) return;
    const slide = this.#slide;
    const isFirst = own.result === undefined;
    own.result = result;
    own.isOpen = false;
    own.attempts += 1;
    if (isFirst && result === 'correct' && this.#counted.has(id)) {
      own.isEarned = true;
      this.#state.score += block.points;
    }
    const context = this.#context();
    const tell = (trigger: string) => {
      this.#fire(trigger, '', context);
      this.#fire(trigger, id, context);
    };
    tell('validated');
    tell(result);
    if (isFirst) tell('complete');
    if (!this.#state.completedSlides.includes(slide) && this.#isCompleted(slide)) {
      this.#state.completedSlides.push(slide);
      this.#tell({ kind: 'slide_complete', slide });
      tell('slideComplete');
    }
    if (this.#total > 0 && this.#state.score >= this.#total) tell('perfect');
    const { allowRetry, maxAttempts } = block;
    if (allowRetry && maxAttempts > 0 && own.attempts >= maxAttempts) tell('attemptExhausted');
  }

  /** What was answered stays there, to be changed. */
  retry(id: string): void {
    const [block, own] = [this.#blocks.get(id), this.#state.blocks[id]];
    if (block && own && canRetry(block, own)) own.isOpen = true;
  }

  /** A block by its id, or a shape by its link. */
  click(target: string): void {
    if (!this.#state.disabled[target]) this.#fire('click', target);
  }

  hover(id: string): void {
    this.#fire('hover', id);
  }

  /** Whether a rule waits for this. */
  waitsFor(trigger: string, target: string): boolean {
    return this.#rules.some(
      (rule) => !rule.timed && rule.trigger === trigger && rule.target === target,
    );
  }

  /** Ends what the rules of a slide have begun. */
  stop(): void {
    for (const end of this.#timers) end();
    this.#timers.clear();
  }

  #fire(trigger: string, target: string, context = this.#context()): void {
    const source = this.#sourceOf(target);
    this.#tell({ kind: 'trigger_fired', source, trigger, ownerId: target });
    fire(this.#rules, target, trigger, context);
    // What happens on a slide, rules can wait for there alone.
    const { uid } = this.#lesson.slides[this.#entered] ?? {};
    if (target === '' && uid && trigger !== 'sessionStart')
      fire(this.#rules, uid, trigger, context);
  }

  #sourceOf(target: string): string {
    if (target === '') return 'slide';
    if (this.#blocks.has(target)) return 'block';
    return target.includes('/') ? 'shape' : 'chapter';
  }

  #enterOne(slide: number): void {
    const { visited, completedChapters } = this.#state;
    this.#entered = slide;
    const firstEnter = !visited.includes(slide);
    if (firstEnter) visited.push(slide);
    this.#tell({ kind: 'slide_enter', slide, firstEnter });
    const context = this.#context();
    const tell = (trigger: string, target = '') => this.#fire(trigger, target, context);
    tell('slideEnter');
    tell('mount');
    for (const { id } of this.#lesson.slides[slide]?.blocks ?? []) tell('mount', id);
    for (const [at, { id, slides }] of this.#chapters.entries()) {
      const isVisited = slides.length > 0 && slides.every((one) => visited.includes(one));
      if (completedChapters.includes(at) || !isVisited) continue;
      completedChapters.push(at);
      this.#tell({ kind: 'chapter_complete', chapterId: id });
      if (id !== '') tell('chapterComplete', id);
      tell('chapterComplete');
    }
    const isSeen = this.#shown.length > 0 && this.#shown.every((one) => visited.includes(one));
    if (this.#state.isSeen || !isSeen) return;
    this.#state.isSeen = true;
    tell('presentationComplete');
  }

  #startTimers(): void {
    const { blocks = [], uid } = this.#lesson.slides[this.#slide] ?? {};
    for (const rule of this.#rules) {
      const { timed, target } = rule;
      const isHere = target === '' || target === uid || blocks.some(({ id }) => id === target);
      if (!timed || !isHere) continue;
      let left = timed.kind === 'every' ? timed.maxFires || Infinity : 1;
      const ms = Math.min(LONGEST_MS, Math.max(timed.kind === 'every' ? 1 : 0, timed.ms));
      const end = () => {
        clearInterval(timer);
        this.#timers.delete(end);
      };
      const timer = setInterval(() => {
        left -= 1;
        if (left <= 0) end();
        const { kind: trigger } = timed;
        this.#tell({ kind: 'trigger_fired', source: 'timer', trigger, ownerId: target });
        runRule(rule, this.#context());
      }, ms);
      this.#timers.add(end);
    }
  }

  /** Whether all that it asks was answered. */
  #isCompleted(slide: number): boolean {
    const { hidden, blocks } = this.#state;
    return (this.#lesson.slides[slide]?.blocks ?? []).every(
      (block) => hidden[block.id] || !isGradedBlock(block) || blocks[block.id]?.result,
    );
  }

  #context(): ActionContext {
    const state = this.#state;
    const put = (name: 'hidden' | 'disabled' | 'marked', value: boolean) => (target: string) => {
      state[name][target] = value;
    };
    return {
      ...this.#acts,
      vars: {
        get: (name) => (Object.hasOwn(state.vars, name) ? state.vars[name] : undefined),
        set: (name, value) => this.#setVariable(name, value),
      },
      log: (line) => {
        this.#acts.log?.(line);
        const [type = '', ...summary] = line.split(':');
        this.#tell({ kind: 'action_fired', type, summary: summary.join(':') });
      },
      initials: initialValues(this.#lesson.vars),
      progress: this.#progress(),
      show: put('hidden', false),
      hide: put('hidden', true),
      enable: put('disabled', false),
      disable: put('disabled', true),
      markCompleted: put('marked', true),
      goToChapter: (id) => {
        const start = this.#chapters.find((chapter) => chapter.id === id)?.start;
        if (start !== undefined) this.#acts.goToSlide?.(start);
      },
    };
  }

  /** Rules that wait for this run at once, but none because of itself. */
  #setVariable(name: string, value: VarValue): void {
    const { vars } = this.#state;
    const before = Object.hasOwn(vars, name) ? vars[name] : undefined;
    if (before === value) return;
    const context = this.#context();
    const waiting = this.#rules.filter(
      (rule) =>
        rule.trigger === 'varCrosses' &&
        !this.#crossing.has(rule) &&
        !conditionsHold(rule, context),
    );
    this.#tell({ kind: 'var_changed', name, before, after: value });
    vars[name] = value;
    for (const rule of waiting) {
      if (!conditionsHold(rule, context)) continue;
      const { target, trigger } = rule;
      this.#tell({
        kind: 'trigger_fired',
        source: this.#sourceOf(target),
        trigger,
        ownerId: target,
      });
      this.#crossing.add(rule);
      runRule(rule, context);
      this.#crossing.delete(rule);
    }
  }

  #progress(): ProgressQueries {
    const { visited, completedChapters, blocks } = this.#state;
    const slidesOf = (id: string) =>
      this.#chapters.find((chapter) => chapter.id === id)?.slides ?? [];
    const seenOf = (id: string) => slidesOf(id).filter((slide) => visited.includes(slide));
    return {
      slideVisited: (index) => visited.includes(index - 1),
      slideCompleted: (index) => visited.includes(index - 1) && this.#isCompleted(index - 1),
      chapterVisited: (id) => seenOf(id).length > 0,
      chapterCompleted: (id) => completedChapters.some((at) => this.#chapters[at]?.id === id),
      chapterProgress: (id) => percentOf(seenOf(id).length, slidesOf(id).length),
      chapterScore: (id) => {
        const asked = countedBlocks(this.#lesson, slidesOf(id));
        const earned = asked.filter((block) => blocks[block.id]?.isEarned);
        return percentOf(totalOf(earned), totalOf(asked));
      },
    };
  }
}

/** Whether somebody may answer once more. */
export const canRetry = (
  { allowRetry, maxAttempts }: Block,
  { isOpen, attempts }: Pick<BlockState, 'isOpen' | 'attempts'>,
): boolean => allowRetry && !isOpen && (maxAttempts === 0 || attempts < maxAttempts);
