import { OUTER, INNER, withoutSigns } from '@dovrane/engines/deck/edit/learning/packed.ts';
import {
  MEMBERS,
  readBlock,
  type BlockRecord,
  type InteractiveKind,
} from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import { listIn, recordIn } from '@dovrane/engines/lessons/kinds/members.ts';
import { newKey } from './editRecords.ts';

// For whoever changes blocks by the members of the editor and its deck: stored blocks as records that these take again.

/** With all members of its kind. A list without items gets a first one to write in. */
function opened<Kind extends InteractiveKind>(kind: Kind, id: string, stored: unknown) {
  const own = recordIn(stored);
  const filled = Object.entries(MEMBERS[kind]).flatMap(([name, { is }]) =>
    is === 'list' && listIn(own[name]).length === 0 ? [[name, [{}]] as const] : [],
  );
  return { id, ...readBlock(kind, { ...own, ...Object.fromEntries(filled) }) };
}

export const normaliseLikert = (id: string, stored: unknown) => opened('likert', id, stored);
export const normaliseQuiz = (id: string, stored: unknown) => opened('quiz', id, stored);
export const normaliseScenario = (id: string, stored: unknown) => opened('scenario', id, stored);
export const normaliseDragDrop = (id: string, stored: unknown) => opened('dragDrop', id, stored);
export const normaliseSurvey = (id: string, stored: unknown) => opened('survey', id, stored);

/** Places that know themselves whether they are right. */
export function normaliseImageHotspot(id: string, stored: unknown) {
  const { spots, options, ...block } = opened('imageHotspot', id, stored);
  const places = spots.map((spot, at) => {
    const { correct = false, feedback = '' } = options[at] ?? {};
    return { k: newKey(), ...spot, correct, feedback };
  });
  return { ...block, spots: places };
}

type Packed = [string, string, number, string, string];

/** What `updateFillBlank` takes behind the id. */
export function encodeFillBlank(record: Partial<BlockRecord<'fillBlank'>>): Packed {
  const block = readBlock('fillBlank', record);
  const blanks = block.blanks.map(({ id, correct, caseSensitive, dropdown, options }) =>
    fields(id, texts(correct), flag(caseSensitive), flag(dropdown), texts(options)),
  );
  return [block.template, records(blanks), whole(record.points), ...verdict(block)];
}

/** What `updateDragDrop` takes behind the id. */
export function encodeDragDrop(record: Partial<BlockRecord<'dragDrop'>>): Packed {
  const block = readBlock('dragDrop', record);
  const items = block.items.map(({ id, text, image }) =>
    fields(...[id, text, image].map(withoutSigns)),
  );
  const categories = block.categories.map(({ id, label, acceptIds }) =>
    fields(withoutSigns(id), withoutSigns(label), texts(acceptIds)),
  );
  const points = Math.max(0, whole(record.points));
  return [records(items), records(categories), points, ...verdict(block)];
}

const fields = (...parts: string[]) => parts.join(OUTER.field);
const records = (all: readonly string[]) => all.join(OUTER.record);
const texts = (all: readonly string[]) => all.map(withoutSigns).filter(Boolean).join(INNER.record);
const flag = (isSet: boolean) => (isSet ? '1' : '0');
const whole = (points: unknown) => Math.round(Number(points)) || 0;
const verdict = (block: { feedbackCorrect: string; feedbackIncorrect: string }) =>
  [block.feedbackCorrect, block.feedbackIncorrect] as const;
