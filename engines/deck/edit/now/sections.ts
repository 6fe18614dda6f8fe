import type { SectionRecord } from '../records.ts';
import { partOf } from '../../read/names.ts';
import { ROOT } from '../held/heldDeck.ts';
import type { DeckWriter } from '../writer.ts';

/** The property of the slide that a section begins with: its name, "" where the file's section ends. */
export const SECTION = 'section';

/** The names of the file's sections, by the slides that they begin with. */
export function sectionsInFile({ deck }: DeckWriter): Map<string, string> {
  const lists = [...deck.presentation.all()].filter(({ local }) => local === 'section');
  return new Map(
    lists.flatMap((section) => {
      const first = partOf(section, 'sldIdLst')?.elements()[0]?.get('id');
      return first === undefined ? [] : [[first, section.get('name') ?? '']];
    }),
  );
}

export function sectionsNow(writer: DeckWriter): SectionRecord[] {
  const inFile = sectionsInFile(writer);
  const sections = stretchesFrom(writer, (key) => {
    const name = writer.now.setOf(key)[SECTION] ?? inFile.get(key);
    return typeof name === 'string' && name !== '' ? name : undefined;
  });
  return sections.map(({ key, head, slides }) => ({ id: key, name: head, slides }));
}

/**
 * Slides from each that begins something up to the next one. What begins with a slide that is taken away goes on: that
 * slide keeps its place in the order.
 */
export function stretchesFrom<Head>(
  { changes, now }: DeckWriter,
  headOf: (key: string) => Head | undefined,
): { key: string; head: Head; slides: string[] }[] {
  const all = changes.kids(ROOT) ?? now.slides().map(({ key }) => ({ id: key, gone: false }));
  const stretches: ReturnType<typeof stretchesFrom<Head>> = [];
  for (const { id: key, gone } of all) {
    const head = headOf(key);
    if (head !== undefined) stretches.push({ key, head, slides: [] });
    if (!gone) stretches.at(-1)?.slides.push(key);
  }
  return stretches;
}
