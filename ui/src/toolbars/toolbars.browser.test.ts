import '../styles/index.css';
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { edgeFade, FADE_SCROLLER } from './edgeFade.ts';
import { rovingFocus } from './rovingFocus.ts';

const undo: (() => void)[] = [];
afterEach(() => {
  for (const last of undo.splice(0)) last();
});

function put(html: string): HTMLElement {
  const box = document.createElement('div');
  box.innerHTML = html;
  document.body.append(box);
  undo.push(() => box.remove());
  return box;
}

const focused = () => document.activeElement?.id;

async function press(keys: string) {
  await userEvent.keyboard(keys);
  return focused();
}

function group(html: string, onMove?: (member: HTMLElement) => void) {
  const box = put(`<button id="before"></button><div>${html}</div><button id="after"></button>`);
  const bar = box.querySelector('div') ?? box;
  undo.unshift(rovingFocus({ select: 'button, input, select', onMove })(bar));
  box.querySelector<HTMLElement>('#before')?.focus();
  return bar;
}

test('a group is one tab stop that remembers its place; arrows skip what is not available', async () => {
  const onMove = vi.fn();
  group(
    `<button id="a">A</button><button disabled>B</button><button hidden>C</button>
     <select id="d"><option>1<option>2</select><button id="e">E</button>`,
    onMove,
  );
  expect(await press('{Tab}')).toBe('a');
  expect(await press('{ArrowRight}')).toBe('d');
  expect(await press('{ArrowRight}')).toBe('e');
  expect(onMove.mock.lastCall?.[0]).toHaveProperty('id', 'e');
  expect(await press('{Tab}')).toBe('after');
  expect(await press('{Shift>}{Tab}{/Shift}')).toBe('e');
  expect(await press('{ArrowRight}')).toBe('a');
  expect(await press('{End}')).toBe('e');
  expect(await press('{Control>}{Home}{/Control}')).toBe('e');
});

test('a text field in a group keeps its arrow keys and is no dead end', async () => {
  group('<button id="a">A</button><input id="b" value="xy" /><button id="c">C</button>');
  await press('{Tab}{ArrowRight}');
  expect(await press('{ArrowLeft}{ArrowRight}')).toBe('b');
  expect(await press('{Tab}')).toBe('c');
  expect(await press('{Tab}')).toBe('after');
});

test('another member takes the place of one that goes', async () => {
  const bar = group('<button id="a">A</button><button id="b">B</button><button id="c">C</button>');
  await press('{Tab}{ArrowRight}');
  document.querySelector<HTMLElement>('#before')?.focus();
  bar.querySelector('#b')?.setAttribute('disabled', '');
  await vi.waitFor(() => expect(bar.querySelector('#c')).toHaveProperty('tabIndex', 0));
  expect(await press('{Tab}')).toBe('c');
});

test('the members of a group within a group are its own', async () => {
  group(
    `<button id="a">A</button>
     <div role="radiogroup"><input type="radio" name="r" id="r1" /><input type="radio" name="r" id="r2" /></div>
     <button id="b">B</button>`,
  );
  await press('{Tab}');
  expect(await press('{ArrowRight}')).toBe('b');
  document.querySelector<HTMLElement>('#r1')?.focus();
  expect(await press('{ArrowRight}')).toBe('r2');
});

function strip(width: number, current = 9) {
  const items = Array.from(
    { length: 10 },
    (_, index) =>
      `<a href="#${index}" ${index === current ? 'aria-current="page"' : ''} style="flex: 0 0 60px">${index}</a>`,
  );
  const box = put(
    `<div class="${FADE_SCROLLER}" style="display: flex; width: ${width}px">${items.join('')}</div>`,
  ).querySelector('div');
  if (!box) throw new Error('no strip');
  undo.unshift(edgeFade(box));
  return box;
}

test('a strip fades where more lies beyond and shows its current item', async () => {
  const box = strip(200, 5);
  expect(box.scrollLeft).toBe(230);
  expect(box.dataset['fade']).toBe('both');
  expect(getComputedStyle(box).maskImage).toContain('gradient');
  box.dispatchEvent(new WheelEvent('wheel'));
  box.scrollLeft = 10;
  await vi.waitFor(() =>
    expect(box.style.getPropertyValue('--dv-fondu-debut')).toBe('min(2.5rem, 10px)'),
  );
  box.scrollLeft = 0;
  await vi.waitFor(() => expect(box.dataset['fade']).toBe('end'));
});

test('a strip that fits has no fade', async () => {
  const box = strip(600);
  expect(box.dataset).not.toHaveProperty('fade');
  expect(getComputedStyle(box).maskImage).toBe('none');
  box.style.width = '300px';
  await vi.waitFor(() => expect(box.dataset['fade']).toBe('start'));
});

test('a strip that a person has moved stays where it is', async () => {
  const box = strip(200);
  box.dispatchEvent(new WheelEvent('wheel'));
  box.scrollLeft = 0;
  box.style.width = '210px';
  await vi.waitFor(() => expect(box.dataset['fade']).toBe('end'));
  await new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done)));
  expect(box.scrollLeft).toBe(0);
});

test('a strip brings an item that is reached by keyboard out of its fading edge', async () => {
  const box = strip(200, 0);
  await userEvent.keyboard('{Tab}{Tab}{Tab}');
  expect(box.scrollLeft).toBe(50);
  await userEvent.keyboard('{Tab}');
  expect(box.scrollLeft).toBe(110);
});
