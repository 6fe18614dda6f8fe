import { foldDiacritics } from '../text/foldDiacritics.ts';
import type { CodeResult } from './CodeField.svelte';
import type { Person } from './people.ts';

const answers = (query: string, ...texts: string[]) =>
  texts.some((text) => foldDiacritics(text).includes(foldDiacritics(query.trim())));

const CODES: readonly CodeResult[] = [
  { id: '4820', code: '4820.20', label: 'Exercise books', aside: 'Paper' },
  { id: '4901', code: '4901.99', label: 'Printed books', aside: 'Paper' },
  { id: '9014', code: '9014.10', label: 'Compasses for finding directions', aside: 'Instruments' },
  { id: '9609', code: '9609.90', label: 'Chalk for writing and drawing', aside: 'Office' },
];

/** For the gallery and the tests. */
export const findCodes = (query: string): CodeResult[] =>
  query.trim() ? CODES.filter(({ code, label }) => answers(query, code, label)) : [];

export const samplePeople: readonly Person[] = [
  { id: 'ada', name: 'Ada Byron', secondary: 'ada@example.org' },
  { id: 'noor', name: 'Noor', secondary: 'Agent' },
  { id: 'emile', name: 'Émile du Châtelet', secondary: 'emile@example.org' },
];

export async function findPeople(query: string): Promise<readonly Person[]> {
  await new Promise((answered) => setTimeout(answered, 200));
  return samplePeople.filter(({ name, secondary = '' }) => answers(query, name, secondary));
}
