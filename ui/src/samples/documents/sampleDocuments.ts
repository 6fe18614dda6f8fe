/*
 * Makes up the documents of the samples from a few short lists. Each course gives four documents
 * for each of its six evenings and two for itself, 26 in all, and eight courses make 208.
 * Everything but the time of change follows from the position in that list, so two calls give the
 * same ids, names, sizes and states.
 */
import type { FileKind } from '../../files/fileKindOf.ts';

export type DocumentState = 'draft' | 'review' | 'published';

export interface SchoolDocument {
  id: string;
  name: string;
  course: string;
  kind: FileKind;
  author: string;
  /** When it was last changed, ISO 8601. */
  changed: string;
  bytes: number;
  state: DocumentState;
}

/**
 * Matched to the courses by position, so the order matters; a course beyond the last name would
 * get an empty author.
 */
export const TEACHERS = [
  'Noor Haddad',
  'Milo Ferrari',
  'Juna Keller',
  'Tomás Rey',
  'Inès Moreau',
  'Sam Okafor',
  'Lea Brunner',
  'Ada Lindqvist',
] as const;

/** What each course teaches, evening by evening. */
const COURSES: Readonly<Record<string, readonly string[]>> = {
  'Baking bread': ['Flour and water', 'Sourdough', 'Kneading', 'Proofing', 'Rye', 'Small ovens'],
  'Bookkeeping for small shops': [
    'Opening the books',
    'Invoices',
    'Cash and bank',
    'Stock',
    'Value-added tax',
    'Closing the year',
  ],
  'First aid at home': ['Calling for help', 'Burns', 'Bleeding', 'Choking', 'Falls', 'The kit'],
  'Photography by daylight': [
    'Light and shadow',
    'Shutter and aperture',
    'Portraits',
    'Streets at noon',
    'Composition',
    'Editing a series',
  ],
  'Spanish for travellers': [
    'Greetings',
    'At the station',
    'Ordering food',
    'Numbers and prices',
    'At the pharmacy',
    'Telling a story',
  ],
  'Statistics without fear': [
    'Averages',
    'Charts that mislead',
    'Chance',
    'Samples',
    'Correlation',
    'A survey of our own',
  ],
  'Web pages from scratch': [
    'A first page',
    'Links and pictures',
    'Styles',
    'Forms',
    'Pages for phones',
    'Going online',
  ],
  'Woodwork: a first chair': [
    'Choosing wood',
    'Measuring',
    'Sawing straight',
    'Joints',
    'Sanding and oiling',
    'Putting it together',
  ],
};

/**
 * In the order in which the courses are written above.
 */
export const COURSE_NAMES: readonly string[] = Object.keys(COURSES);

/** What there is for each evening, and once for each course; the size is in kilobytes. */
const OF_AN_EVENING = [
  { name: 'lesson plan', kind: 'doc', size: 42 },
  { name: 'slides', kind: 'slides', size: 3100 },
  { name: 'exercises', kind: 'pdf', size: 380 },
  { name: 'recording', kind: 'audio', size: 24_500 },
] as const;
const OF_A_COURSE = [
  { name: 'Participants', kind: 'sheet', size: 18 },
  { name: 'Reading list', kind: 'doc', size: 27 },
] as const;

/**
 * Repeating a state gives it more weight: three of five documents are published.
 */
const STATES: readonly DocumentState[] = ['published', 'published', 'review', 'published', 'draft'];
const MINUTE_MS = 60_000;

/** The documents of a small evening school, a few of them changed just before `now`. */
export function sampleDocuments(now: number): SchoolDocument[] {
  // Adding or moving a course or an evening shifts the positions after it, and with them the ids,
  // sizes, states and times of those documents.
  const bare = Object.entries(COURSES).flatMap(([course, evenings], at) =>
    [
      ...evenings.flatMap((evening) =>
        OF_AN_EVENING.map(({ name, ...rest }) => ({
          name: `${evening}, ${name}`,
          course,
          ...rest,
        })),
      ),
      ...OF_A_COURSE.map((document) => ({ ...document, course })),
    ].map((document) => ({ ...document, author: TEACHERS[at] ?? '' })),
  );

  // 85 and 208 share no factor, which is why no place comes up twice; a length divisible by 5 or
  // 17 would repeat some.
  return bare.map(({ size, ...document }, at) => {
    // Each place in the order of changes comes up once, and the gaps between them grow.
    const place = (at * 85) % bare.length;
    // Place 0 was changed 4 minutes before now, place 1 13 minutes, place 2 40, and place 207
    // about 268 days. A kilobyte counts for 700 to 1299 bytes, so that documents of one sort
    // differ in size: the first plan has 42 × 700 = 29,400. Steps of 7 through the five states
    // give published, review, draft, published, published, and then the same again.
    return {
      ...document,
      id: String(at + 1),
      changed: new Date(now - (4 + place ** 2 * 9) * MINUTE_MS).toISOString(),
      bytes: size * (700 + ((at * 37) % 600)),
      state: STATES[(at * 7) % STATES.length] ?? 'draft',
    };
  });
}
