import { Saved } from '../saving/saved.svelte.ts';
import {
  COURSE_NAMES,
  sampleDocuments,
  TEACHERS,
  type SchoolDocument,
} from './documents/sampleDocuments.ts';
import { samplePeople } from './settings/samplePeople.ts';

/** The language of the samples. */
export const LOCALE = 'en-GB';

const PROFILE = {
  name: 'Harbour Evening School',
  address: 'harbour-evening-school',
  about: 'Eight courses, one evening a week, in the old customs house.',
  language: 'en',
  week: 'monday',
  readers: 'link',
};

/** A small evening school, kept in memory: until the page is loaded anew it remembers what was done with it. */
export const school = $state({
  open: true,
  documents: sampleDocuments(Date.now()),
  people: samplePeople(),
  profile: PROFILE,
  notices: { questions: true, changes: true, summary: false, summaryOn: 'Friday' },
});

export const savedProfile = new Saved(() => school.profile);

export function addDocument(
  document: Pick<SchoolDocument, 'name' | 'course' | 'kind'>,
): SchoolDocument {
  const added: SchoolDocument = {
    ...document,
    id: crypto.randomUUID(),
    author: TEACHERS[COURSE_NAMES.indexOf(document.course)] ?? TEACHERS[0],
    changed: new Date().toISOString(),
    bytes: 0,
    state: 'draft',
  };
  school.documents.push(added);
  return added;
}

export function renameDocument(id: string, name: string): void {
  const document = school.documents.find((one) => one.id === id);
  if (document) Object.assign(document, { name, changed: new Date().toISOString() });
}

/** Takes a document away; the function it gives puts it back. */
export function deleteDocument(id: string): () => void {
  const taken = school.documents.filter((one) => one.id === id);
  school.documents = school.documents.filter((one) => one.id !== id);
  return () => school.documents.push(...taken);
}
