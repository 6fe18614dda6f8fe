import type { OfficePackage, Relationship } from '../../office/officePackage.ts';

// What is made or copied in a deck names the parts that it needs itself, since the ids of relationships belong to the
// slide that they stand in. Saving turns these references into relationships.

/** What stands in the place of an id: "@image:ppt/media/image1.png", "@hyperlink!https://…" for what lies outside. */
export const referenceTo = ({ type, target, external }: Omit<Relationship, 'id'>): string =>
  `@${type}${external ? '!' : ':'}${target}`;

export function readReference(id: string): Relationship | undefined {
  const [, type, sign, target] = /^@(\w+)([:!])(.*)$/s.exec(id) ?? [];
  if (!type || target === undefined) return undefined;
  return { id, type, target, external: sign === '!' };
}

/** The folder with the files of a presentation. */
const FOLDER = 'current/';

/** Pictures, films and sounds that were added here are files beside the deck, and keep their names. */
export const OUTSIDE = `${FOLDER}media/`;

export const isOutside = (part: string): boolean => part.startsWith(FOLDER);

/** What a document calls "assets/bee.png" that lies in this folder; undefined for what lies elsewhere. */
export function besideDeck(address: string): string | undefined {
  const path = address.replace(/^(\.\/)+/, '');
  const isPath = path.split('/').every((part) => part !== '' && part !== '.' && part !== '..');
  if (!isPath || /^[a-z][a-z\d+.-]*:|[\\\0]/i.test(path)) return undefined;
  return isOutside(path) ? path : FOLDER + path;
}

const BESIDE = 'urn:dovrane:beside';

/** Says that slides of a file name such files, which only decks that were laid out by us do. */
export const markFilesBeside = (file: OfficePackage, presentationPart: string): void =>
  void file.relate(presentationPart, BESIDE, FOLDER, true);

/** Where the file says so. */
export const filesBeside = (
  file: OfficePackage,
  presentationPart: string,
): Relationship | undefined =>
  file.relationships(presentationPart).find(({ type }) => type === BESIDE);
