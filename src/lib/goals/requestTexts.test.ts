import { SUPPORTED_LOCALES } from '@dovrane/ui/languages/locale.ts';
import { expect, test } from 'vitest';
import { t } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { asksForPlan } from '../../../service/goals/coach/coachExamples.ts';
import { planFallbackText, planRequestText, replanRequestText } from './requestTexts.ts';

const goal = { id: 'b8a2c9a0-0000-4000-8000-000000000000', title: 'Piano' };

test.each(SUPPORTED_LOCALES)('the coach hears which goal is to be planned: %s', async (locale) => {
  await speak(locale);
  for (const said of [planRequestText(t, goal), replanRequestText(t, goal)]) {
    expect(said).toContain(goal.id);
    expect(asksForPlan(said, goal.title)).toBe(true);
  }
  expect(planFallbackText(t, goal, null)).not.toContain('{{');
  const all = planFallbackText(t, { ...goal, detail: 'By ear' }, '1 June');
  expect(all).toMatch(/Piano.*1 June.*By ear/);
});
