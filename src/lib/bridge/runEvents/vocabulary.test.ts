import * as v from 'valibot';
import { expect, it } from 'vitest';
import { splitRedactions } from './redactions.ts';
import { skillPhaseSchema } from './skillPhase.ts';
import { parseToolStalled, stalledBudgets, toolBudget } from './toolStalled.ts';

it.each([
  [{ phase: 'reading', done: 3, total: 4, unit: 'pages', host: 'a.example.org' }, undefined],
  [{ phase: 'declared', phaseKey: 'skill.phase.deck.slides_2' }, undefined],
  [{ phase: 'declared' }, 'phaseKey'],
  [{ phase: 'reading', phaseKey: 'skill.phase.deck.slides' }, 'phaseKey'],
  [{ phase: 'reading', done: 3 }, 'unit'],
  [{ phase: 'reading', done: 5, total: 4, unit: 'pages' }, 'done'],
  [{ phase: 'reading', host: '-a.example.org' }, 'host'],
])('checks the phase %j', (phase, refused) => {
  const { issues = [] } = v.safeParse(skillPhaseSchema, phase);
  expect(issues.map((issue) => v.getDotPath(issue))).toEqual(refused ? [refused] : []);
});

it.each([
  [0, '1 s'],
  [59_000, '59 s'],
  [59_999, '1 min'],
  [60_000, '1 min'],
  [60_001, '2 min'],
])('writes a budget of %i ms as %s', (budgetMs, text) => {
  expect(toolBudget(budgetMs).replace('\u00A0', ' ')).toBe(text);
});

it('keeps the newest budget of a stalled step, and no broken one', () => {
  const stalled = { stepId: 'a', tool: 'bash', budgetMs: 1, elapsedMs: 0 };
  expect(parseToolStalled({ ...stalled, budgetMs: 0 })).toBeUndefined();
  const events = [stalled, { ...stalled, budgetMs: 5 }, { ...stalled, tool: '' }].map(
    (payload) => ({ eventType: 'tool.stalled', payload }),
  );
  expect([...stalledBudgets(events)]).toEqual([['a', 5]]);
});

it('finds the places of secrets in an output', () => {
  expect(splitRedactions('a [jwt redacted][email redacted] [JWT redacted]')).toEqual([
    { text: 'a ' },
    { redacted: 'jwt' },
    { redacted: 'email' },
    { text: ' [JWT redacted]' },
  ]);
  expect(splitRedactions('')).toEqual([]);
});
