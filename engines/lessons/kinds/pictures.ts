import { isKind, MEMBERS } from './blockKinds.ts';
import type { Members } from './members.ts';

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

export function picturesIn(kind: unknown, block: unknown): string[] {
  const found = new Set<string>();
  withPictures(kind, block, (picture) => {
    found.add(picture);
    return picture;
  });
  return [...found];
}

const pictureMembers = (members: Members): string[] =>
  Object.entries(members).flatMap(([name, member]) => {
    if (member.is === 'list') return pictureMembers(member.of);
    return member.is === 'text' && member.holds === 'picture' ? name : [];
  });
