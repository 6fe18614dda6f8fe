// What a block can say about itself. Files, agents and older versions write it down in their own ways: flags as 0 and 1,
// numbers as text. Read by its members, a record has all of them, each as what it should be.

import { mediaIn, type MediaRef } from './media.ts';

export type Stored = Readonly<Record<string, unknown>>;

/** What stands in a text that is more or less than a line: several lines, source text, or the name of something. */
export type Held = 'prose' | 'code' | 'picture' | 'colour' | 'address' | 'variable';

/** What always has a value. */
export type Sure =
  | { is: 'text'; usual: string; among?: readonly string[]; holds?: Held }
  /** `broken` is read for what is no number. */
  | { is: 'number'; usual: number; broken: number; whole: boolean }
  | { is: 'flag'; usual: boolean }
  | { is: 'texts' }
  /** Records. With `ids`, such as "s", one without an id is called after its place: "s1". */
  | { is: 'list'; of: Members; ids?: string }
  | { is: 'rows' }
  | { is: 'record'; of: Members }
  /** The address of a file, which may come along with what names it. */
  | { is: 'file' }
  | { is: 'media' };
/** For `maybe`, nothing is not the same as "" or 0. */
export type Member = (Sure | { is: 'maybe'; of: Sure }) & { isNeeded?: true };
export type Members = Readonly<Record<string, Member>>;

type ValueOf<One extends Member> = One extends { is: 'text' }
  ? string
  : One extends { is: 'number' }
    ? number
    : One extends { is: 'flag' }
      ? boolean
      : One extends { is: 'texts' }
        ? string[]
        : One extends { is: 'list'; of: infer Of extends Members }
          ? RecordOf<Of>[]
          : One extends { is: 'rows' }
            ? string[][]
            : One extends { is: 'record'; of: infer Of extends Members }
              ? RecordOf<Of>
              : One extends { is: 'maybe'; of: infer Of extends Sure }
                ? ValueOf<Of> | undefined
                : One extends { is: 'file' }
                  ? string
                  : One extends { is: 'media' }
                    ? MediaRef | undefined
                    : never;
export type RecordOf<All extends Members> = { -readonly [Name in keyof All]: ValueOf<All[Name]> };

/** Without it, a block says nothing, or nobody could use it. */
export const needed = <One extends Member>(member: One) => ({ ...member, isNeeded: true }) as const;
export const text = (usual = '') => ({ is: 'text', usual }) as const;
const holding = <Kind extends Held>(holds: Kind) => ({ is: 'text', usual: '', holds }) as const;
export const prose = holding('prose');
export const code = holding('code');
export const picture = holding('picture');
export const colour = holding('colour');
export const address = holding('address');
export const variable = holding('variable');
/** The first is the usual one. */
export const oneOf = (...among: readonly [string, ...string[]]) =>
  ({ is: 'text', usual: among[0], among }) as const;
export const number = (usual = 0, broken = usual) =>
  ({ is: 'number', usual, broken, whole: false }) as const;
export const count = (usual = 0) => ({ is: 'number', usual, broken: 0, whole: true }) as const;
export const flag = (usual = false) => ({ is: 'flag', usual }) as const;
export const texts = { is: 'texts' } as const;
export const list = <Of extends Members>(of: Of) => ({ is: 'list', of }) as const;
/** Lists of texts, as the rows of a table. */
export const rows = { is: 'rows' } as const;
export const record = <Of extends Members>(of: Of) => ({ is: 'record', of }) as const;
export const maybe = <Of extends Sure>(of: Of) => ({ is: 'maybe', of }) as const;
export const file = { is: 'file' } as const;
export const media = { is: 'media' } as const;
export const named = <Of extends Members>(ids: string, of: Of) =>
  ({ is: 'list', of, ids }) as const;

/** A stored record with all of its members; what it has besides is left out. */
export function readMembers<All extends Members>(members: All, stored: unknown): RecordOf<All>;
export function readMembers(members: Members, stored: unknown): Record<string, unknown> {
  const own = recordIn(stored);
  return Object.fromEntries(
    Object.entries(members).map(([name, member]) => [name, readMember(member, own[name])]),
  );
}

export const recordIn = (value: unknown): Stored =>
  typeof value === 'object' && value !== null && !Array.isArray(value) ? { ...value } : {};

export const textIn = (value: unknown, usual = ''): string =>
  typeof value === 'string' || typeof value === 'number' || typeof value === 'boolean'
    ? `${value}`
    : usual;

export const flagIn = (value: unknown, usual = false): boolean =>
  value == null ? usual : [true, 1, '1', 'true'].some((yes) => yes === value);

export const listIn = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : []);

function readMember(member: Member, value: unknown): unknown {
  switch (member.is) {
    case 'text': {
      const read = textIn(value, member.usual);
      return member.among?.includes(read) === false ? member.usual : read;
    }
    case 'number': {
      if (value == null) return member.usual;
      const read = Number(textIn(value, 'none') || 'none');
      if (!Number.isFinite(read)) return member.broken;
      return member.whole ? Math.trunc(read) : read;
    }
    case 'flag':
      return flagIn(value, member.usual);
    case 'texts':
      return (typeof value === 'string' ? [value] : listIn(value)).map((one) => textIn(one));
    case 'rows':
      return listIn(value).map((row) => listIn(row).map((cell) => textIn(cell)));
    case 'record':
      return readMembers(member.of, value);
    case 'maybe':
      return value == null ? undefined : readMember(member.of, value);
    case 'file':
      return textIn(value);
    case 'media':
      return mediaIn(value);
    case 'list':
      return listIn(value).map((one, at) => {
        // Whoever writes a text alone means what the record says.
        const stored = 'text' in member.of && typeof one === 'string' ? { text: one } : one;
        const read: Record<string, unknown> = readMembers(member.of, stored);
        if (member.ids !== undefined) read['id'] ||= `${member.ids}${at + 1}`;
        return read;
      });
  }
}
