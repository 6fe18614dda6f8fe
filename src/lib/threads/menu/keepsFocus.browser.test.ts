import { afterEach, expect, test } from 'vitest';
import { keepsFocus } from './keepsFocus.ts';

const list = document.createElement('ul');
const focused = () => document.activeElement?.textContent;

afterEach(() => list.remove());

test('the focus stays among the rows as they go', async () => {
  list.innerHTML = ['One', 'Two', 'Three']
    .map((name) => `<li><a href="#">${name}</a><button>Delete ${name}</button></li>`)
    .join('');
  document.body.append(list);
  const stop = keepsFocus(list);
  const [, two, three] = list.children;

  two?.querySelector('button')?.focus();
  two?.remove();
  await expect.poll(focused).toBe('Three');

  // A name that is asked for between the rows leads back to where it was wanted.
  three?.querySelector('button')?.focus();
  const naming = document.createElement('li');
  naming.append(document.createElement('input'));
  list.prepend(naming);
  naming.querySelector('input')?.focus();
  naming.remove();
  await expect.poll(focused).toBe('Delete Three');

  // Whoever has gone on elsewhere is left there.
  const elsewhere = document.createElement('button');
  list.after(elsewhere);
  elsewhere.focus();
  three?.remove();
  await new Promise(requestAnimationFrame);
  expect(document.activeElement).toBe(elsewhere);
  elsewhere.remove();
  stop();
});
