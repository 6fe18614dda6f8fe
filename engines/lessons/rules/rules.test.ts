import { expect, test } from 'vitest';
import { runAction } from './actions.ts';
import { evaluateCondition, type ProgressQueries } from './conditions.ts';
import { clickNavigation, rulesIn } from './deckRules.ts';
import { applyVarOp, compareValue, initialValues, type VarValue } from './values.ts';

const holding = (held: Record<string, VarValue> = {}) => {
  const values = new Map(Object.entries(held));
  return {
    get: (name: string) => values.get(name),
    set: (name: string, value: VarValue) => void values.set(name, value),
  };
};

test.each<[VarValue | undefined, string, string, boolean]>([
  [5, 'ge', '5', true],
  ['5', 'eq', '5.0', true],
  ['abc', 'lt', 'b', false],
  [undefined, 'eq', '', true],
  [true, 'eq', '1', true],
  [true, 'gt', '0', false],
  [3, 'ne', 'three', true],
  [3, 'like', '3', false],
])('%s %s "%s" is %s', (value, comparison, operand, result) => {
  expect(compareValue(value, comparison, operand)).toBe(result);
});

test.each<[VarValue | undefined, string, string, VarValue | undefined]>([
  [undefined, 'add', '2', undefined],
  ['', 'add', '2', 2],
  [true, 'mul', '3', 3],
  ['a', 'sub', '1', 'a'],
  [1, 'assign', '007', 7],
  [1, 'assign', ' ', ' '],
])('%s %s "%s" gives %s', (before, op, operand, after) => {
  const vars = holding(before === undefined ? {} : { x: before });
  applyVarOp('x', op, operand, vars);
  expect(vars.get('x')).toBe(after);
});

const progress: ProgressQueries = {
  slideVisited: (index) => index === 2,
  slideCompleted: () => false,
  chapterVisited: () => true,
  chapterCompleted: (id) => id === 'two',
  chapterProgress: () => 50,
  chapterScore: () => 100,
};
const isTwo = { kind: 'var', name: 'list.length', cmp: 'ge', value: '2' };

test.each<[object, boolean]>([
  [isTwo, true],
  [{ kind: 'all' }, true],
  [{ kind: 'any' }, false],
  [{ kind: 'any', of: [{ kind: 'other' }, isTwo] }, true],
  [{ kind: 'not', of: { kind: 'all', of: [] } }, false],
  [{ kind: 'not', of: [] }, false],
  [{ kind: 'not' }, false],
  [{ kind: 'includes', name: 'list', value: ' y ' }, true],
  [{ kind: 'excludes', name: 'list', value: 'x' }, false],
  [{ kind: 'slideVisited', index: 2 }, true],
  [{ kind: 'slideVisited', index: '2' }, false],
  [{ kind: 'chapterVisited', id: '' }, false],
  [{ kind: 'anyChapterCompleted', ids: ['one', 'two'] }, true],
  [{ kind: 'chapterProgress', chapter: 'one', value: 50 }, true],
  [{ kind: 'chapterScore', value: 0 }, false],
])('%o is %s', (condition, holds) => {
  const vars = holding({ list: 'x,y' });
  expect(evaluateCondition({ ...condition }, vars, progress)).toBe(holds);
});

test.each<[VarValue | undefined, object, VarValue | undefined]>([
  ['a,b', { kind: 'varsPush', value: 'a' }, 'a,b'],
  ['a,b', { kind: 'varsPush', value: ' c ' }, 'a,b,c'],
  ['a,b', { kind: 'varsRemove', value: 'b' }, 'a'],
  ['true', { kind: 'varsToggle' }, false],
  ['yes', { kind: 'varsToggle' }, true],
  [9, { kind: 'varsReset' }, 0],
])('"%s" after %o is "%s"', (before = '', action, after) => {
  const vars = holding({ x: before });
  runAction({ name: 'x', ...action }, { vars, initials: {} }, '');
  expect(vars.get('x')).toBe(after);
});

test('what a rule cannot do is passed over, and the rest is done', () => {
  const done: unknown[] = [];
  const burst = (...what: unknown[]) => done.push(what);
  const context = { vars: holding(), initials: {}, burst, log: (line: string) => done.push(line) };
  const nested = {
    kind: 'if',
    else: [{ kind: 'nextSlide' }, { kind: 'burstParticles', count: 3 }],
  };
  for (const action of [{ kind: 'unheardOf' }, nested]) runAction(action, context, 'q1');
  expect(done).toEqual(['nextSlide', 'burst:q1', ['', 3, 'q1']]);
});

test('variables begin with what was declared', () => {
  const declared = [
    { name: 'n', kind: 'number', initial: 'many' },
    { name: 'b', kind: 'bool', initial: '1' },
    { name: 'l', kind: 'list', initial: 'x,y' },
  ];
  expect(initialValues(declared)).toEqual({ n: 0, b: true, l: 'x,y' });
});

test('clicks lead forward or back, also under a condition', () => {
  const leads = (action: object, slide = 2) => {
    const rules = rulesIn([{ trigger: 'click', target: 'q', actions: [action] }]);
    return Object.values(
      clickNavigation(
        rules,
        (id) => id === 'q',
        slide,
        () => 1,
      ),
    );
  };
  expect(leads({ kind: 'goToSlide', index: 4 })).toEqual([true, false]);
  expect(leads({ kind: 'goToSlide', index: 0 }, 0)).toEqual([false, false]);
  expect(leads({ kind: 'if', else: [{ kind: 'goToChapter', id: 'one' }] })).toEqual([false, true]);
});
