import { expect, test } from 'vitest';
import { batchRows } from './batchRows.ts';

test('rows that come and go leave the others as they were, in their order', async () => {
  const list = document.createElement('div');
  const rowOf = (index: number) => {
    const row = document.createElement('button');
    row.textContent = String(index);
    row.style.display = 'block';
    return row;
  };
  const rows = Array.from({ length: 80 }, (_, index) => rowOf(index));
  list.append(...rows);
  document.body.append(list);
  const stop = batchRows(list);

  // The first of a batch goes over into the one before it.
  rows[16]?.focus();
  rows[0]?.remove();
  list.prepend(rowOf(80), rowOf(81));
  const late = rowOf(82);
  list.append(late);
  late.focus();
  expect(document.activeElement).toBe(late);
  rows[16]?.focus();
  await new Promise(requestAnimationFrame);
  expect(document.activeElement).toBe(rows[16]);

  const tops = [...list.children].map((row) => row.getBoundingClientRect().top);
  expect(tops).toEqual(tops.toSorted((one, other) => one - other));
  expect(new Set(tops).size).toBe(82);
  // Also for those who cannot see all of them at once.
  await expect.poll(() => [rows[16]?.ariaPosInSet, rows[16]?.ariaSetSize]).toEqual(['18', '82']);
  stop();
  list.remove();
});
