import { foldDiacritics } from '@dovrane/ui/text/foldDiacritics.ts';

/** Those whose title has every word, whatever the accents. */
export function filterByTitle<Row extends { title: string }>(
  rows: readonly Row[],
  query: string,
): Row[] {
  const words = foldDiacritics(query).split(/\s+/).filter(Boolean);
  return rows.filter(({ title }) => {
    const folded = foldDiacritics(title);
    return words.every((word) => folded.includes(word));
  });
}
