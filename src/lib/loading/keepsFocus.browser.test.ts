import { afterEach, expect, test } from 'vitest';
import { keepsFocus } from './keepsFocus.ts';

const list = document.createElement('ul');
const focused = () => document.activeElement?.textContent;

const rowOf = (name: string) =>
  `<li><a href="#${name}">${name}</a><button>Delete ${name}</button></li>`;

afterEach(() => list.remove());

test('the focus stays among the rows as they go', async () => {
  list.innerHTML = ['One', 'Two', 'Three'].map(rowOf).join('');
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

  // Also when that was elsewhere.
  const elsewhere = document.createElement('button');
  elsewhere.textContent = 'Elsewhere';
  list.after(elsewhere);
  elsewhere.focus();
  list.prepend(naming);
  naming.querySelector('input')?.focus();
  naming.remove();
  await expect.poll(focused).toBe('Elsewhere');

  // Whoever has gone on elsewhere is left there.
  three?.querySelector('button')?.focus();
  elsewhere.focus();
  three?.remove();
  await new Promise(requestAnimationFrame);
  expect(document.activeElement).toBe(elsewhere);
  elsewhere.remove();
  stop();
});

test('the focus goes with a row that is put elsewhere', async () => {
  list.innerHTML = `<li><h2>Section</h2><ul></ul></li>${['One', 'Two', 'Three'].map(rowOf).join('')}`;
  document.body.append(list);
  const stop = keepsFocus(list);
  list.children[2]?.querySelector('button')?.focus();
  list.children[2]?.remove();
  list.querySelector('ul')?.insertAdjacentHTML('beforeend', rowOf('Two'));
  await expect.poll(focused).toBe('Two');
  stop();
});
