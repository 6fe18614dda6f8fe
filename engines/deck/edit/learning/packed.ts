import { MEMBERS, type InteractiveKind } from '../../../lessons/kinds/blockKinds.ts';
import { readMembers, textIn, type Members } from '../../../lessons/kinds/members.ts';
import type { LearningRecord } from '../../read/learningLayer.ts';

// Lists, and whole blocks, come as one text: records stand between U+001E and their fields between U+001F; the options of a
// record, or whatever else it lists, between U+001D, and the parts of an option between U+001C. All stand in the order of the
// table of kinds, so what comes to a kind later comes last.

interface Signs {
  record: string;
  field: string;
}
export const OUTER: Signs = { record: '\u001E', field: '\u001F' };
export const INNER: Signs = { record: '\u001D', field: '\u001C' };

/** None of them may stand in what is packed. */
export const withoutSigns = (text: string): string =>
  [OUTER, INNER]
    .flatMap(({ record, field }) => [record, field])
    .reduce((left, sign) => left.replaceAll(sign, ''), text);

/** A list that is a field like others, as the answers of a question are. */
const isField = (name: string) => name === 'options' || name === 'choices';

const partsOf = (packed: unknown, sign: string) => {
  const text = textIn(packed);
  return text === '' ? [] : text.split(sign);
};

/** The members with these names, out of one text or number each, as far as they are told. What is left over belongs to none. */
export function unpackMembers(
  members: Members,
  names: readonly string[],
  told: readonly unknown[],
  signs = OUTER,
): LearningRecord {
  const taken = names.flatMap((name, at) => {
    const member = members[name];
    return member && told[at] !== undefined ? [{ name, member, packed: told[at] }] : [];
  });
  const raw = taken.map(({ name, member, packed }): [string, unknown] => {
    if (member.is === 'texts') return [name, partsOf(packed, signs.record)];
    if (member.is !== 'list') return [name, packed];
    const { record, field } = isField(name) ? INNER : signs;
    const inRow = Object.keys(member.of);
    const rows = partsOf(packed, record).map((row) =>
      unpackMembers(member.of, inRow, row.split(field), INNER),
    );
    return [name, rows];
  });
  const own = Object.fromEntries(taken.map(({ name, member }) => [name, member]));
  return readMembers(own, Object.fromEntries(raw));
}

/** A whole block: first the record of its own members, unless it has none, then the items of its list. */
export function unpackBlock(kind: InteractiveKind, packed: string): LearningRecord {
  const members: Members = MEMBERS[kind];
  const names = Object.keys(members);
  const items = names.find((name) => members[name]?.is === 'list' && !isField(name));
  const own = names.filter((name) => name !== items);
  const [head = '', ...rows] = own.length > 0 ? packed.split(OUTER.record) : ['', packed];
  const told = [...own.map((_, at) => head.split(OUTER.field)[at]), rows.join(OUTER.record)];
  return unpackMembers(members, [...own, items ?? ''], told);
}

/** Places and answers are two lists of the same length. */
export function unpackSpots(packed: string): LearningRecord {
  const rows = partsOf(packed, OUTER.record).map((row) => row.split(OUTER.field));
  const { spots, options } = MEMBERS.imageHotspot;
  const [places, answers] = [Object.keys(spots.of), Object.keys(options.of)];
  return {
    spots: rows.map((row) => unpackMembers(spots.of, places, row)),
    options: rows.map((row) => unpackMembers(options.of, answers, row.slice(places.length))),
  };
}
