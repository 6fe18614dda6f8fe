import './index.css';
import { afterEach, expect, test } from 'vitest';
import { cdp } from 'vitest/browser';

const LIGHT = '#f4efe6';
const DARK = '#12110f';
const root = document.documentElement;

/** The ground, the quiet text and a colour that the amber scheme leaves alone. */
function look(element: Element = root) {
  const style = getComputedStyle(element);
  return ['--dv-fond', '--dv-texte', '--dv-ok'].map((token) => style.getPropertyValue(token));
}

function prefer(features: Record<string, string>) {
  return cdp().send('Emulation.setEmulatedMedia', {
    features: Object.entries(features).map(([name, value]) => ({ name, value })),
  });
}

function within(...classes: string[]) {
  let inner = document.body;
  for (const name of classes) {
    const element = document.createElement('div');
    element.className = name;
    inner.append(element);
    inner = element;
  }
  return inner;
}

afterEach(async () => {
  root.removeAttribute('data-theme');
  root.removeAttribute('data-phosphore');
  document.body.replaceChildren();
  await prefer({});
});

test.each([
  { theme: undefined, system: 'light', ground: LIGHT },
  { theme: undefined, system: 'dark', ground: DARK },
  { theme: 'system', system: 'light', ground: LIGHT },
  { theme: 'system', system: 'dark', ground: DARK },
  { theme: 'light', system: 'dark', ground: LIGHT },
  { theme: 'dark', system: 'light', ground: DARK },
])('theme $theme on a $system system has the ground $ground', async ({ theme, system, ground }) => {
  await prefer({ 'prefers-color-scheme': system });
  if (theme) root.dataset['theme'] = theme;
  expect(look()[0]).toBe(ground);
});

test('a forced scheme holds within the other, one inside another, and brings its ink', () => {
  root.dataset['theme'] = 'dark';
  expect(look(within('papier'))[0]).toBe(LIGHT);
  expect(getComputedStyle(within('papier')).color).toBe('rgb(28, 25, 21)');
  expect(look(within('papier', 'dark'))[0]).toBe(DARK);
  root.dataset['theme'] = 'light';
  expect(look(within('dark'))[0]).toBe(DARK);
  expect(look(within('dark', 'papier'))[0]).toBe(LIGHT);
});

test.each(['light', 'dark'])('amber stands on the dark values over the %s theme', (theme) => {
  root.dataset['theme'] = theme;
  root.dataset['phosphore'] = '';
  expect(look()).toEqual([DARK, '#f0a650', '#6fbf8f']);
  expect(look(within('papier'))[0]).toBe(LIGHT);
});

test('with reduced motion nothing moves', async () => {
  await prefer({ 'prefers-reduced-motion': 'reduce' });
  const style = getComputedStyle(within('transition-all duration-slow animate-spin'));
  expect(parseFloat(style.transitionDuration)).toBeLessThan(0.001);
  expect(style.animationIterationCount).toBe('1');
  expect(style.getPropertyValue('--motion-distance-lg')).toBe('0px');
});
