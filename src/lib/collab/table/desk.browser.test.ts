import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { openSeats, seedTable } from '@dovrane/engines/together/table.ts';
import { CodeEditor } from '@dovrane/ui';
import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-svelte';
import { openDesk } from './desk.ts';

test('three people type at the same place at once, and each letter stays', async () => {
  await loadTogether();
  const me = { name: 'Ada', color: '#e8590c' };
  const desks = [1, 2, 3].map(() =>
    openDesk(seedTable('Begin: '), openSeats({ peer: 1n, send() {} }), me),
  );
  for (const { document: from } of desks) {
    from.onPiece((piece) => {
      for (const { document: to } of desks) {
        if (to !== from) setTimeout(() => to.take(piece), 5 + Math.random() * 30);
      }
    });
  }
  const areas = await Promise.all(
    desks.map(async ({ text }, at) => {
      const label = `text ${at}`;
      const words = { loadingLabel: '', failedLabel: '', language: 'markdown', label };
      const { getByRole } = await render(CodeEditor, { text, ...words });
      return vi.waitFor(() => {
        const area = getByRole('textbox', { name: label }).element();
        if (!(area instanceof HTMLTextAreaElement)) throw new Error('not a text area');
        area.setSelectionRange(area.value.length, area.value.length);
        return area;
      });
    }),
  );
  const typed = [
    'abcdefghijklmnopqrstuvwxyz',
    'ABCDEFGHIJKLMNOPQRSTUVWXYZ',
    'aaaaaaaaaaaaaaaaaaaaaaaaaa',
  ];
  for (let letter = 0; letter < 26; letter += 1) {
    for (const [at, area] of areas.entries()) {
      const { selectionStart, selectionEnd } = area;
      area.setRangeText(typed[at]?.[letter] ?? '', selectionStart, selectionEnd, 'end');
      area.dispatchEvent(new InputEvent('input'));
      await new Promise((resolve) => setTimeout(resolve, Math.random() * 12));
    }
  }
  const sorted = (text: string) => [...text].toSorted().join('');
  await expect
    .poll(() => areas.map(({ value }) => sorted(value)))
    .toEqual(areas.map(() => sorted(`Begin: ${typed.join('')}`)));
  expect(new Set(areas.map(({ value }) => value)).size).toBe(1);
  expect(areas[0]?.value.replace(/[^A-Z]/g, '')).toBe(`B${typed[1]}`);
});
