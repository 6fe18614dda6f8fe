import { isKind, MEMBERS } from './blockKinds.ts';
import { listIn, recordIn, textIn, type Members } from './members.ts';

// Blocks name their pictures: files of a deck, or addresses of the web.

/** A block whose pictures have other names. */
export function withPictures<Block>(
  kind: unknown,
  block: Block,
  nameOf: (picture: string) => string,
): Block {
  const members = new Set(
    typeof kind === 'string' && isKind(kind) ? pictureMembers(MEMBERS[kind]) : [],
  );
  if (members.size === 0) return block;
  return JSON.parse(JSON.stringify(block), (member, value: unknown) =>
    members.has(member) && typeof value === 'string' && value !== '' ? nameOf(value) : value,
  );
}

/** Cards ask at each letter, and hold whole photographs: nothing is copied. */
export const picturesIn = (kind: unknown, block: unknown): string[] =>
  typeof kind === 'string' && isKind(kind) ? [...new Set(picturesOf(MEMBERS[kind], block))] : [];

const picturesOf = (members: Members, stored: unknown): string[] =>
  Object.entries(members).flatMap(([name, member]) => {
    const value = recordIn(stored)[name];
    if (member.is === 'list') return listIn(value).flatMap((one) => picturesOf(member.of, one));
    return member.is === 'text' && member.holds === 'picture' && value ? textIn(value) : [];
  });

const pictureMembers = (members: Members): string[] =>
  Object.entries(members).flatMap(([name, member]) => {
    if (member.is === 'list') return pictureMembers(member.of);
    return member.is === 'text' && member.holds === 'picture' ? name : [];
  });
