import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { blockOf } from '../blocks/block.ts';
import type { Lesson } from './lesson.ts';
import { LessonPlay } from './lessonPlay.ts';
import { beginPlay, recordOf, resultsOf, type PlayRecord } from './playState.ts';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

const question = (id: string, more = {}) =>
  blockOf({ id, kind: 'trueFalse', statement: id, correct: 1, points: 2, ...more });

function play(given: Partial<Lesson>, kept?: PlayRecord) {
  const lesson = { slides: [], chapters: [], vars: [], events: [], ...given };
  const state = beginPlay(lesson, kept, 'seed');
  const told: string[] = [];
  let shown = 0;
  const goToSlide = (slide: number) => {
    shown = slide;
    if (told.length < 100) playing.enter(slide);
  };
  const playing: LessonPlay = new LessonPlay(lesson, state, {
    goToSlide,
    log: (line) => told.push(line),
  });
  return {
    lesson,
    state,
    playing,
    /** What has been told since this was asked last. */
    told: () => told.splice(0),
    shown: () => shown,
    answer(id: string, option: number) {
      const own = state.blocks[id];
      if (own) own.selected = [option];
      playing.validate(id);
    },
  };
}

/** A rule that tells when it runs. */
const tells = (trigger: string, target = '', more = {}) => ({
  trigger,
  target,
  actions: [{ kind: 'show', target: `${trigger} ${target}`.trim() }],
  ...more,
});
const leads = (trigger: string, index: number, target = '') => ({
  trigger,
  target,
  actions: [{ kind: 'goToSlide', index }],
});
const shownSlide = (...blocks: ReturnType<typeof question>[]) => ({ blocks, hidden: false });

test('only a first answer earns points, and tells of what it has completed', () => {
  const triggers = ['validated', 'correct', 'incorrect', 'complete', 'slideComplete', 'perfect'];
  const { state, playing, told, answer, lesson } = play({
    slides: [shownSlide(question('a', { allowRetry: 1, maxAttempts: 2 }), question('b'))],
    events: [...triggers, 'attemptExhausted'].map((trigger) => tells(trigger, 'a')),
  });
  playing.enter(0);
  playing.validate('a');
  expect(told()).toEqual([]);
  answer('a', 1);
  expect(told()).toEqual(['show:validated a', 'show:incorrect a', 'show:complete a']);
  answer('a', 0);
  expect(state.blocks['a']?.result).toBe('incorrect');
  playing.retry('a');
  expect(resultsOf(lesson, state).lines[0]?.result).toBeUndefined();
  answer('a', 0);
  expect(told()).toEqual(['show:validated a', 'show:correct a', 'show:attemptExhausted a']);
  playing.retry('a');
  expect(state.blocks['a']?.isOpen).toBe(false);
  answer('b', 0);
  expect(state.score).toBe(2);
  expect(resultsOf(lesson, state)).toMatchObject({ total: 4, percent: 50 });
});

test('whoever comes back goes on, and earns nothing twice', () => {
  const given = {
    slides: [shownSlide(question('a', { allowRetry: 1 })), shownSlide(question('b')), shownSlide()],
    vars: [{ name: 'coins', kind: 'number', initial: '1' }],
    chapters: [{ id: 'one', slides: [0, 1] }],
    events: [
      {
        trigger: 'correct',
        target: 'a',
        actions: [{ kind: 'setVar', name: 'coins', op: 'add', value: 4 }],
      },
      tells('chapterComplete', 'one'),
      tells('perfect', 'b'),
    ],
  };
  const first = play(given);
  first.playing.enter(0);
  first.answer('a', 0);
  const kept = JSON.parse(JSON.stringify(recordOf(first.lesson, first.state)));
  expect(kept).toEqual({ score: 2, results: { a: 'correct' }, vars: { coins: 5 }, visited: [0] });
  const again = play(given, kept);
  again.playing.enter(1);
  expect(again.told()).toEqual(['show:chapterComplete one']);
  again.playing.retry('a');
  again.answer('a', 0);
  expect(again.state).toMatchObject({ score: 2, vars: { coins: 9 } });
  again.answer('b', 0);
  expect(again.told()).toEqual(['show:perfect b']);
});

test('hidden slides keep nobody from the end, and their questions earn nothing', () => {
  const { state, playing, told, answer } = play({
    slides: [shownSlide(question('a')), { blocks: [question('b')], hidden: true }],
    chapters: [{ id: 'one', slides: [0, 1] }],
    events: [tells('presentationComplete'), tells('chapterComplete'), tells('perfect')],
  });
  playing.enter(0);
  expect(told()).toEqual(['show:chapterComplete', 'show:presentationComplete']);
  playing.enter(1);
  answer('b', 0);
  expect([state.blocks['b']?.result, state.score]).toEqual(['correct', 0]);
  playing.enter(0);
  answer('a', 0);
  expect(told()).toEqual(['show:perfect']);
});

test('a rule that leads on enters the next slide, and a circle of rules ends', () => {
  const { state, playing, shown } = play({
    slides: [shownSlide(), shownSlide(question('q')), shownSlide(question('r'))],
    events: [leads('slideEnter', 1), leads('mount', 2, 'q'), leads('mount', 1, 'r')],
  });
  playing.enter(0);
  expect([shown(), state.visited]).toEqual([1, [0, 1, 2]]);
});

test('timed rules run on their slides, as often as they should', () => {
  const timed = (kind: string, ms: number, maxFires = 0) => ({ timed: { kind, ms, maxFires } });
  const { playing, told } = play({
    slides: [shownSlide(question('q')), shownSlide()],
    events: [
      tells('after', 'q', timed('after', 10)),
      tells('every', '', timed('every', 0, 3)),
      tells('ever', '', timed('every', 40)),
    ],
  });
  playing.enter(0);
  vi.advanceTimersByTime(50);
  const every = Array.from({ length: 3 }, () => 'show:every');
  expect(told()).toEqual([...every, 'show:after q', 'show:ever']);
  playing.enter(1);
  vi.advanceTimersByTime(50);
  expect(told()).toEqual([...every, 'show:ever']);
  playing.stop();
  vi.advanceTimersByTime(1000);
  expect(told()).toEqual([]);
});

test('a rule that waits for a variable runs when its condition comes true, and never in a circle', () => {
  const sets = (cmp: string, value: number) => ({
    trigger: 'varCrosses',
    conditions: [{ kind: 'var', name: 'coins', cmp, value: '2' }],
    actions: [
      { kind: 'show', target: cmp },
      { kind: 'setVar', name: 'coins', value },
    ],
  });
  const earns = {
    trigger: 'correct',
    actions: [{ kind: 'setVar', name: 'coins', op: 'add', value: 1 }],
  };
  const { told, answer, playing } = play({
    slides: [shownSlide(question('a'), question('b'))],
    vars: [{ name: 'coins', kind: 'number', initial: '0' }],
    events: [earns, sets('ge', 0), sets('lt', 2)],
  });
  playing.enter(0);
  answer('a', 0);
  expect(told()).toEqual([]);
  answer('b', 0);
  expect(told()).toEqual(['show:ge', 'show:lt']);
});

test('runs rules about one slide on that slide alone', () => {
  const slides = ['a', 'b'].map((uid) => ({ uid, blocks: [question(`on ${uid}`)], hidden: false }));
  const events = [tells('slideEnter', 'b'), tells('correct', 'a'), leads('slideEnter', 0, 'b')];
  const { playing, answer, told } = play({ slides, events });
  playing.enter(0);
  answer('on a', 0);
  expect(told()).toEqual(['show:correct a']);
  playing.enter(1);
  expect(told()).toEqual(['show:slideEnter b', 'goToSlide:0']);
});
