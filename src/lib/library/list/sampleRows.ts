import { folderRowKey } from '../selection.ts';
import type { LibraryRow } from '../libraryRow.ts';

const FOLDERS = ['Lessons', 'Quotes'];
const FILES = [
  'Tide tables.xlsx',
  'Minutes of March.docx',
  'A very long report on the renovation of the old harbour, with all of its appendices and plans.pdf',
  'Harbour.jpg',
  'דוח שנתי של הנמל.pdf',
  'Fractions.dvf',
];
const AUTHORS = ['Ada Byron', 'Noor', 'Émile du Châtelet'];

/** For the tests and the figures: two folders, then files. */
export const sampleRows = (count: number): LibraryRow[] =>
  Array.from({ length: count }, (_, index): LibraryRow => {
    const folder = FOLDERS[index];
    if (folder) {
      const key = folderRowKey(`f${index}`);
      return { key, kind: 'folder', name: folder, href: `?folder=f${index}`, size: '12 files' };
    }
    const at = index - FOLDERS.length;
    const name = FILES[at % FILES.length] ?? '';
    return {
      key: `a${at}`,
      kind: 'file',
      name: at < FILES.length ? name : `${at} ${name}`,
      href: `?open=a${at}`,
      pinned: at === 1,
      mark: at === 3 ? 'Draft' : undefined,
      when: `${(at % 28) + 1} May`,
      whenWhole: `${(at % 28) + 1} May 2031, 10:20`,
      by: AUTHORS[at % AUTHORS.length],
      size: `${((at * 37) % 990) + 1} kB`,
      access: at % 3 === 0 ? { shared: true, label: '2 people' } : { shared: false, label: 'Me' },
    };
  });
