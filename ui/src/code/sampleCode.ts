import type { SharedText } from './editor.ts';

/** For the gallery. */
export const LABELS = {
  copy: 'Copy',
  copied: 'Copied',
  more: (lines: number) => `${lines} more lines`,
  less: 'Show less',
};

export const SAMPLE_CODE = `import { readFile } from 'node:fs/promises';

/** Counts how often each word occurs. */
export async function countWords(path: string): Promise<Map<string, number>> {
  const text = await readFile(path, 'utf8');
  const counts = new Map<string, number>();
  for (const word of text.toLowerCase().match(/\\p{L}+/gu) ?? []) {
    counts.set(word, (counts.get(word) ?? 0) + 1);
  }
  return counts;
}
`;

export const SAMPLE_OUTPUT = `added 214 packages in 9s
31 packages are looking for funding

> school@1.4.0 build
> vite build

✓ 382 modules transformed.
dist/index.html                   0.46 kB
dist/assets/index-4f1c9a.css     18.20 kB
dist/assets/index-b77e02.js     142.91 kB
✓ built in 2.31s
`;

/** A text in memory, shared by nobody. */
export function sampleText(text: string): SharedText {
  return {
    read: () => text,
    insert: (at, piece) => (text = text.slice(0, at) + piece + text.slice(at)),
    delete: (at, count) => (text = text.slice(0, at) + text.slice(at + count)),
    observe: () => () => {},
  };
}
