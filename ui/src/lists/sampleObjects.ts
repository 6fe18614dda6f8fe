import type { FileKind } from '../files/fileKindOf.ts';

export interface SampleObject {
  id: string;
  name: string;
  kind: FileKind;
  by: string;
  changed: string;
  size: string;
}

const NAMES = ['Tide tables', 'Minutes of March', 'Harbour walk', 'Fractions', 'Reading list'];
const KINDS = ['sheet', 'doc', 'slides', 'lesson', 'pdf'] as const;
const AUTHORS = ['Ada Byron', 'Noor', 'Émile du Châtelet'];

/** For the gallery, the tests and the figures. */
export const sampleObjects = (count: number): SampleObject[] =>
  Array.from({ length: count }, (_, index) => ({
    id: `o${index}`,
    name: `${NAMES[index % NAMES.length]}${index < NAMES.length ? '' : ` ${index}`}`,
    kind: KINDS[index % KINDS.length] ?? 'doc',
    by: AUTHORS[index % AUTHORS.length] ?? '',
    changed: `${(index % 28) + 1} May`,
    size: `${((index * 37) % 990) + 1} kB`,
  }));
