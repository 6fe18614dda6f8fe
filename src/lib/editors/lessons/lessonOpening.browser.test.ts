import { readLesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import LessonOpening from './LessonOpening.svelte';
import type { OpenedLesson } from './openLesson.ts';

function lessonCalled(title: string): OpenedLesson {
  const lesson = readLesson({ id: title, title, sections: [{ title }] });
  if (!lesson) throw new Error('A lesson without sections');
  return { ok: true, lesson, fileAddress: () => '', close: vi.fn() };
}

test('only what was asked for last is shown, and everything is let go in the end', async () => {
  const [early, late] = [lessonCalled('Early'), lessonCalled('Late')];
  const waiting = Promise.withResolvers<OpenedLesson>();
  const shown = await render(LessonOpening, { open: () => waiting.promise });
  await shown.rerender({ open: async () => late });
  await expect.element(page.getByRole('heading', { name: 'Late', level: 1 })).toBeVisible();
  waiting.resolve(early);
  await expect.poll(() => early.close).toHaveBeenCalledOnce();
  expect(page.getByText('Early').elements()).toEqual([]);
  expect(late.close).not.toHaveBeenCalled();
  await shown.unmount();
  expect(late.close).toHaveBeenCalledOnce();
});
