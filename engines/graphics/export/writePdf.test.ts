import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { expect, it } from 'vitest';
import { writePdf } from './writePdf.ts';

it('writes pages whose words can be read, in every script', async () => {
  const pixels = { width: 2, height: 1, data: new Uint8Array(8).fill(255) };
  const words = (text: string) => ({
    text,
    matrix: [1, 0, 0, 1, 10, 40] as const,
    fontSize: 20,
    width: 100,
  });
  const page = { width: 200, height: 100, pixels };
  const texts = ['Grüezi Αθήνα', 'Привет 日本 😀'];
  const data = await writePdf(texts.map((text) => ({ ...page, words: [words(text)] })));
  const pdf = await getDocument({ data, useSystemFonts: false, verbosity: 0 }).promise;
  const read = await Promise.all(
    texts.map(async (_, at) => {
      const { items } = await (await pdf.getPage(at + 1)).getTextContent();
      return items.map((item) => ('str' in item ? item.str : '')).join('');
    }),
  );
  expect(read).toEqual(texts);
  const { view } = await pdf.getPage(1);
  expect(view).toEqual([0, 0, 150, 75]);
});
