import { lineAt, pdfFile } from '../common/pdfFile.ts';

/** Pages with a heading each, and lines below it. */
export function testPdf(pages: readonly (readonly [heading: string, ...lines: string[]])[]) {
  const drawn = pages.map(([heading, ...lines]) =>
    [
      lineAt(50, 780, 20, 'bold', heading),
      ...lines.map((line, at) => lineAt(50, 740 - 16 * at, 11, 'regular', line)),
    ].join('\n'),
  );
  return pdfFile('Test', drawn);
}
