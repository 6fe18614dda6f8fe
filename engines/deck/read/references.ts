import type { Relationship } from '../../office/officePackage.ts';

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

/** Pictures, films and sounds that were added here are files beside the deck, and keep their names. */
export const OUTSIDE = 'current/media/';

export const isOutside = (part: string): boolean => part.startsWith(OUTSIDE);
