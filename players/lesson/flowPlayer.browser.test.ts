import { readLesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import FlowPlayer from './FlowPlayer.svelte';

const subtitle = 'Water finds the lowest way. '.repeat(200);
const text = { type: 'paragraph', props: { text: 'Water' } };

function lessonOf(more: object = {}) {
  const lesson = readLesson({
    id: 'rivers',
    title: 'Rivers',
    locale: 'en',
    sections: [
      { id: 'spring', title: 'The spring', subtitle, blocks: [text] },
      { id: 'valley', title: 'The valley', subtitle, blocks: [text] },
      { id: 'sea', title: 'The sea', blocks: [{ type: 'spacer' }] },
    ],
    ...more,
  });
  if (!lesson) throw new Error('A lesson without sections');
  return lesson;
}

const button = (name: string | RegExp) => page.getByRole('button', { name });
const region = (name: string) => page.getByRole('region', { name });
const progress = () => page.getByRole('progressbar', { name: /^Section/ });
const kept = () => JSON.parse(localStorage.getItem('dovrane.suspend.rivers') ?? 'null') as unknown;

beforeEach(() => localStorage.clear());
afterEach(() => {
  Reflect.deleteProperty(window, 'DovraneCourse');
  window.scrollTo(0, 0);
});

test('a lesson is read page by page with the keyboard, and goes on where it was left', async () => {
  const first = await render(FlowPlayer, { lesson: lessonOf() });
  await expect.element(region('Section 1 of 3: The spring')).toBeVisible();
  await expect.element(button('Previous')).toBeDisabled();
  await button('Toggle navigation').click();
  await expect.element(button('Close navigation')).toHaveFocus();
  await userEvent.keyboard('{Escape}');
  await expect.element(button('Toggle navigation')).toHaveFocus();
  await userEvent.keyboard('{Enter}{Tab}{Tab}{Enter}');
  await expect.element(region('Section 2 of 3: The valley')).toBeVisible();
  await expect.poll(() => document.activeElement?.id).toBe('dv-flow-main');
  window.scrollTo({ top: 150, behavior: 'instant' });
  const left = { v: 1, visitedSections: [1], currentSection: 1, scroll: { 1: 150 } };
  await expect
    .poll(() => {
      window.dispatchEvent(new Event('pagehide'));
      return kept();
    })
    .toEqual(left);
  await first.unmount();

  window.scrollTo({ top: 0, behavior: 'instant' });
  await render(FlowPlayer, { lesson: lessonOf({ showSummary: true }) });
  await expect.element(region('Section 2 of 3: The valley')).toBeVisible();
  expect(window.scrollY).toBe(150);
});

test('scrolling visits sections, the short last one too, and everything is revealed', async () => {
  const lesson = lessonOf({ meta: { navMode: 'scroll' } });
  const first = await render(FlowPlayer, { lesson });
  await expect.element(progress()).toHaveAttribute('aria-valuenow', '1');
  const focused = document.activeElement;
  const valley = () => document.querySelector('#valley');
  const isNow = () => document.querySelector('.dv-progress')?.getAttribute('aria-valuenow');
  // Sections grow when they are drawn, and they are drawn when they get near.
  await expect
    .poll(() => {
      valley()?.scrollIntoView({ behavior: 'instant' });
      return isNow();
    })
    .toBe('2');
  window.scrollBy({ top: 300, behavior: 'instant' });
  const line = valley()?.getBoundingClientRect().top;
  await new Promise(requestAnimationFrame);
  await first.unmount();
  await render(FlowPlayer, { lesson });
  await expect.poll(() => valley()?.getBoundingClientRect().top).toBeCloseTo(line ?? 0, -1);
  await expect.element(progress()).toHaveAttribute('aria-valuenow', '2');

  await expect
    .poll(() => {
      window.scrollTo({ top: document.documentElement.scrollHeight, behavior: 'instant' });
      return isNow();
    })
    .toBe('3');
  expect(document.activeElement).toBe(focused);
  await expect
    .poll(kept)
    .toMatchObject({ currentSection: 2, visitedSections: expect.arrayContaining([1, 2]) });
  const hidden = () =>
    document.querySelectorAll('.dv-scroll-section:last-of-type [style*="opacity: 0"]');
  await expect.poll(() => hidden().length).toBe(0);
});

test('the next pupil begins anew, and the first one finds their place again', async () => {
  const play = async (learnerName: string) => {
    const nothing = () => {};
    const suspend = () => host;
    const host = {
      connected: true,
      learnerName,
      suspend,
      setLocation: nothing,
      setProgress: nothing,
      answer: nothing,
      commit: nothing,
      completed: nothing,
    };
    Reflect.set(window, 'DovraneCourse', host);
    return render(FlowPlayer, { lesson: lessonOf() });
  };
  const ada = await play('Ada');
  localStorage.setItem('dv_reflect_why', 'Ada’s own words');
  await button('Next').click();
  await ada.unmount();
  const ben = await play('Ben');
  await expect.element(progress()).toHaveAttribute('aria-valuenow', '1');
  expect(localStorage.getItem('dv_reflect_why')).toBeNull();
  await ben.unmount();
  await play('Ada');
  await expect.element(progress()).toHaveAttribute('aria-valuenow', '2');
  expect(localStorage.getItem('dv_reflect_why')).toBe('Ada’s own words');
});

test('what is printed is the whole lesson', async () => {
  await render(FlowPlayer, { lesson: lessonOf() });
  window.dispatchEvent(new Event('beforeprint'));
  const printed = document.querySelector('.dv-document');
  expect(printed?.textContent).toMatch(/The spring.*The valley.*The sea/s);
  window.dispatchEvent(new Event('afterprint'));
  await expect.poll(() => document.querySelector('.dv-document')).toBeNull();
});

test('the way on is closed until the questions of a section are answered', async () => {
  const options = [{ text: 'Down', correct: true }, { text: 'Up' }];
  const question = { type: 'mcq', props: { question: 'Where does water flow?', options } };
  const sections = [
    { id: 'a', blocks: [question] },
    { id: 'b', title: 'The end' },
  ];
  const lesson = lessonOf({ meta: { gating: 'hard' }, sections });
  await render(FlowPlayer, { lesson });
  await expect.element(page.getByText('1 question remaining to continue')).toBeVisible();
  await expect.element(button('Next')).toBeDisabled();
  await page.getByText('Up', { exact: true }).click();
  await button('Check Answer').click();
  await button('Next').click();
  await expect.element(page.getByText('This section has no content yet.')).toBeVisible();
});

test('once time is up, answers are taken no more', async () => {
  const options = [{ text: 'Down', correct: true }, { text: 'Up' }];
  const sections = [{ blocks: [{ type: 'mcq', props: { options } }] }];
  const meta = { timer: { seconds: 1, action: 'submit' } };
  await render(FlowPlayer, { lesson: lessonOf({ meta, sections }) });
  await expect.element(page.getByRole('timer')).toHaveTextContent('0:01');
  await expect.element(page.getByText("Time's up — lesson submitted")).toBeInTheDocument();
  await expect.element(button('Check Answer')).toBeDisabled();
});

test('a text taller than many screens is revealed', async () => {
  const sections = [{ title: 'Long', subtitle: subtitle.repeat(12), blocks: [text] }];
  await render(FlowPlayer, { lesson: lessonOf({ sections }) });
  const long = () => document.querySelector<HTMLElement>('.dv-reveal:has(.dv-section-subtitle)');
  expect(long()?.offsetHeight).toBeGreaterThan(window.innerHeight * 25);
  await expect.poll(() => long()?.style.opacity).not.toBe('0');
});

test('links lead to sources in other sections', async () => {
  const sections = [
    { id: 'a', title: 'First', blocks: [text] },
    { id: 'b', title: 'Second', blocks: [{ type: 'references', props: { sources: [{}, {}] } }] },
  ];
  await render(FlowPlayer, { lesson: lessonOf({ sections }) });
  const link = document.createElement('a');
  link.href = '#source-2';
  link.textContent = 'See there';
  document.querySelector('.dv-section')?.append(link);
  await page.getByText('See there').click();
  await expect.element(region('Section 2 of 2: Second')).toBeVisible();
  expect(location.hash).toBe('');
});
