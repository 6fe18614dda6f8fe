import { lineAt, pdfFile } from '../../common/pdfFile.ts';

/** One page to print, with a box before each point. */
export function checklistPdf(title: string, points: readonly string[]): Uint8Array {
  const lines = points.map((point, at) => {
    const y = 720 - at * 32;
    return `56 ${y - 3} 14 14 re S ${lineAt(84, y, 13, 'regular', point)}`;
  });
  return pdfFile(title, [[lineAt(56, 770, 22, 'bold', title), ...lines].join('\n')]);
}
