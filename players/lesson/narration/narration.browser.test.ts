import { readLesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { FULL, tone } from '../blocks/samples/everyLook.ts';
import FlowPlayer from '../FlowPlayer.svelte';
import LessonNarration from './LessonNarration.svelte';

const told = FULL['audio']?.['audio'];
const lesson = readLesson({
  id: 'rivers',
  locale: 'en',
  sections: [
    { id: 'a', title: 'A', narration: told },
    { id: 'b', title: 'B', narration: told },
    { id: 'c', title: 'C', narration: { value: tone(20) } },
    { id: 'd', title: 'D' },
  ],
});
const button = (name: string) => page.getByRole('button', { name, exact: true });
const bar = () => page.getByRole('region', { name: 'Section narration' });
const question = () => page.getByRole('region', { name: 'Enable narration' });

beforeEach(() => {
  localStorage.clear();
  sessionStorage.clear();
});
afterEach(() => vi.useRealTimers());

test('who declines is not asked again, and hears nothing', async () => {
  if (!lesson) throw new Error('no sections');
  const first = await render(FlowPlayer, { lesson });
  await button('No, thanks').click();
  await expect.element(question()).not.toBeInTheDocument();
  await first.unmount();
  const second = await render(FlowPlayer, { lesson });
  await expect.element(button('Next')).toBeVisible();
  expect(second.container.querySelector('.dv-narration')).toBeNull();
});

test('who agrees hears each section, and the same words once', async () => {
  if (!lesson) throw new Error('no sections');
  const { container } = await render(FlowPlayer, { lesson });
  expect(container.querySelector('audio')).toBeNull();
  await button('Enable').click();
  await expect.element(button('Pause narration')).toBeVisible();
  const audio = container.querySelector('audio');
  if (!audio) throw new Error('nothing to hear');
  audio.currentTime = 11;
  await expect
    .element(bar().getByRole('group', { name: 'Captions' }))
    .toHaveTextContent('The river rises.');

  await button('Next').click();
  await expect.element(page.getByRole('region', { name: /: B$/ })).toBeVisible();
  await button('Pause narration').click();
  expect(audio.currentTime).toBeGreaterThanOrEqual(11);

  await button('Next').click();
  await expect.element(button('Pause narration')).toBeVisible();
  await expect.element(bar().getByText(/ 0:20$/)).toBeVisible();
  expect(audio.currentTime).toBeLessThan(11);
  expect(container.querySelector('audio')).toBe(audio);

  await button('Next').click();
  await expect.element(bar()).not.toBeInTheDocument();
});

test('who scrolls past a section does not hear it', async () => {
  if (!lesson) throw new Error('no sections');
  sessionStorage.setItem('dovrane.narration.consent', '1');
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const props = {
    lesson,
    currentSection: 0,
    isScrolling: true,
    isChromeHidden: false,
    inert: false,
  };
  const shown = await render(LessonNarration, props);
  const heard = () => shown.container.querySelector('audio')?.src.length;
  const first = heard();
  await shown.rerender({ currentSection: 2 });
  vi.advanceTimersByTime(900);
  await shown.rerender({ currentSection: 0 });
  vi.advanceTimersByTime(900);
  await shown.rerender({ currentSection: 2 });
  vi.advanceTimersByTime(900);
  expect(heard()).toBe(first);
  vi.advanceTimersByTime(100);
  await shown.rerender({});
  expect(heard()).toBeLessThan(first ?? 0);
});
