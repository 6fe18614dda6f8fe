import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { openSeats, seedTable } from '@dovrane/engines/together/table.ts';
import { EditorView } from '@codemirror/view';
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
  const editors = await Promise.all(
    desks.map(async ({ text }, at) => {
      const label = `text ${at}`;
      const words = { loadingLabel: '', failedLabel: '', language: 'markdown', label };
      const { getByRole } = await render(CodeEditor, { text, ...words });
      return vi.waitFor(() => {
        const area = getByRole('textbox', { name: label }).element();
        const editor = area instanceof HTMLElement ? EditorView.findFromDOM(area) : null;
        if (!editor) throw new Error('no editor');
        editor.dispatch({ selection: { anchor: editor.state.doc.length } });
        return editor;
      });
    }),
  );
  const typed = [
    'abcdefghijklmnopqrstuvwxyz',
    'ABCDEFGHIJKLMNOPQRSTUVWXYZ',
    'aaaaaaaaaaaaaaaaaaaaaaaaaa',
  ];
  for (let letter = 0; letter < 26; letter += 1) {
    for (const [at, editor] of editors.entries()) {
      editor.dispatch(editor.state.replaceSelection(typed[at]?.[letter] ?? ''));
      await new Promise((resolve) => setTimeout(resolve, Math.random() * 12));
    }
  }
  const texts = () => editors.map(({ state }) => state.doc.toString());
  const sorted = (text: string) => [...text].toSorted().join('');
  await expect
    .poll(() => texts().map(sorted))
    .toEqual(editors.map(() => sorted(`Begin: ${typed.join('')}`)));
  expect(new Set(texts()).size).toBe(1);
  expect(texts()[0]?.replace(/[^A-Z]/g, '')).toBe(`B${typed[1]}`);
});
