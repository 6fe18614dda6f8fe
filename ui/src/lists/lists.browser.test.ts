import '../styles/index.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import SampleObjectList from './SampleObjectList.svelte';

const { keyboard } = userEvent;
const link = (name: string) => page.getByRole('link', { name, exact: true });
const row = (name: string) => page.getByRole('listitem').filter({ has: link(name) });
const box = (name: string) => page.getByRole('checkbox', { name: `Choose ${name}`, exact: true });
const bar = page.getByRole('group', { name: 'Chosen files' });

const onselect = vi.fn();
const chosen = () => [...(onselect.mock.lastCall?.[0] ?? [])].toSorted().join(' ');

beforeEach(async () => {
  onselect.mockClear();
  await page.viewport(1200, 900);
});

const draw = (props = {}) => render(SampleObjectList, { props: { count: 8, onselect, ...props } });

test('Shift chooses a range, also when only the press tells of it, and the boxes keep up', async () => {
  await draw();
  await box('Minutes of March').click();
  // A press on the label around the box: the browser makes the click itself.
  const fractions = box('Fractions').element();
  const press = { bubbles: true, shiftKey: true };
  fractions.dispatchEvent(new PointerEvent('pointerdown', press));
  fractions.dispatchEvent(new MouseEvent('click', { bubbles: true }));
  expect(chosen()).toBe('o1 o2 o3');
  await expect.element(bar.getByText('3 of 8 chosen')).toBeVisible();

  await keyboard('{Shift>}');
  await box('Minutes of March').click();
  await keyboard('{/Shift}');
  expect(chosen()).toBe('');
  for (const name of ['Minutes of March', 'Harbour walk', 'Fractions']) {
    await expect.element(box(name)).not.toBeChecked();
  }
});

test('"x" chooses the row of the focus, Escape ends it and gives the focus back', async () => {
  await draw();
  link('Harbour walk').element().focus();
  await keyboard('{Escape}x');
  expect(chosen()).toBe('o2');
  await keyboard('{Control>}x{/Control}');
  expect(onselect).toHaveBeenCalledOnce();

  await bar.getByRole('button', { name: 'Download' }).click();
  await keyboard('{Escape}');
  expect(chosen()).toBe('');
  await expect.element(bar).not.toBeInTheDocument();
  await expect.element(link('Harbour walk')).toHaveFocus();
});

test('the bar moves no row from under the pointer, and stays in view', async () => {
  await page.viewport(1200, 400);
  await draw({ count: 40 });
  const topOf = (element: Element) => Math.round(element.getBoundingClientRect().top);
  const before = topOf(row('Fractions').element());
  await box('Fractions').click();
  await expect.poll(() => topOf(row('Fractions').element())).toBe(before);

  link('Tide tables 35').element().scrollIntoView();
  await expect.element(bar).toBeInViewport();
  scrollTo(0, 0);
});

test('chosen rows are acted on', async () => {
  await draw();
  await page.getByRole('checkbox', { name: 'Choose all' }).first().click();
  await box('Tide tables').click();
  await bar.getByRole('button', { name: 'More acts' }).click();
  await page.getByRole('menuitem', { name: 'Delete' }).click();
  await expect.poll(() => page.getByRole('listitem').elements().length).toBe(1);
  await expect.element(link('Tide tables')).toBeVisible();
});

test('a finger that holds a row chooses it, and does not open it', async () => {
  await draw();
  const opened = vi.fn((event: Event) => event.preventDefault());
  const name = link('Harbour walk').element();
  name.addEventListener('click', opened);
  const touch = (type: string, x = 0) =>
    name.dispatchEvent(
      new PointerEvent(type, { bubbles: true, pointerType: 'touch', clientX: x, clientY: 0 }),
    );
  const lift = () => {
    touch('pointerup');
    name.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }));
  };

  vi.useFakeTimers();
  touch('pointerdown');
  touch('pointermove', 11);
  vi.advanceTimersByTime(600);
  lift();
  expect(onselect).not.toHaveBeenCalled();
  expect(opened).toHaveBeenCalledOnce();

  touch('pointerdown');
  touch('pointermove', 9);
  vi.advanceTimersByTime(600);
  lift();
  vi.useRealTimers();
  expect(chosen()).toBe('o2');
  expect(opened).toHaveBeenCalledOnce();

  name.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }));
  expect(opened).toHaveBeenCalledTimes(2);
});

test('a form sends what is chosen', async () => {
  const form = document.createElement('form');
  document.body.append(form);
  const props = { count: 3, name: 'file', selected: new Set(['o0', 'o2']) };
  await render(SampleObjectList, { target: form, props });
  expect(new FormData(form).getAll('file')).toEqual(['o0', 'o2']);
  form.remove();
});

test.each([
  ['where there is room', 1200],
  ['where there is little', 620],
])('%s the columns line up, also with rows that come into view later', async (_, width) => {
  await page.viewport(width, 900);
  await draw({ count: 400 });
  const place = (name: string, text: string) =>
    Math.round(row(name).getByText(text).element().getBoundingClientRect().left);
  await expect
    .poll(() => place('Minutes of March 6', '7 May') - place('Tide tables 5', '6 May'))
    .toBe(0);
  link('Tide tables 395').element().scrollIntoView();
  await expect
    .poll(() => place('Tide tables 395', '4 May') - place('Tide tables 5', '6 May'))
    .toBe(0);
  await expect.element(row('Tide tables 395')).toBeVisible();
});

test('on a phone a row keeps to its lines and drops the facts that are wanted least', async () => {
  await page.viewport(320, 900);
  await draw({ line: 'one' });
  const facts = (name: string) =>
    [...row(name).element().querySelectorAll<HTMLElement>('.ol-facts > *')]
      .filter((fact) => fact.checkVisibility())
      .map((fact) => fact.innerText.trim());
  await expect.poll(() => facts('Harbour walk')).toEqual(['Émile du Châtelet', '3 May']);
  expect(facts('Minutes of March')).toEqual(['Noor', '2 May', '38 kB']);
  const height = (name: string) => row(name).element().getBoundingClientRect().height;
  expect(height('Harbour walk')).toBe(height('Minutes of March'));
});

test('a press on a fact opens the row, with the keys that were held', async () => {
  await draw({ line: 'one' });
  const opened = vi.fn();
  const follow = (event: Event) => {
    event.preventDefault();
    opened(event instanceof MouseEvent && event.shiftKey);
  };
  link('Fractions').element().addEventListener('click', follow);
  await row('Fractions')
    .getByText('4 May')
    .click({ modifiers: ['Shift'] });
  expect(opened).toHaveBeenCalledExactlyOnceWith(true);
});
