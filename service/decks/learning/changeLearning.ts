import { updateBlock, withoutKeys } from '@dovrane/engines/deck/edit/learning/blocks.ts';
import { putRecord, removeRecord } from '@dovrane/engines/deck/edit/learning/records.ts';
import { putRule, rulesNow } from '@dovrane/engines/deck/edit/learning/rules.ts';
import { blocksNow, recordsOf } from '@dovrane/engines/deck/edit/now/learningNow.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { MEMBERS } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import { isJudgedKind, type JudgedKind } from '@dovrane/engines/lessons/kinds/judgedKinds.ts';
import { faultsOf, type BlockFault } from '@dovrane/engines/lessons/kinds/faults.ts';
import * as v from 'valibot';
import { askOnSlide } from '@dovrane/engines/deck/edit/slides/askOnSlide.ts';

const id = v.optional(v.pipe(v.string(), v.description('Of one that is there')));
const members = (what: string) =>
  v.optional(v.pipe(v.record(v.string(), v.unknown()), v.description(what)));

/** What agents change in what a deck asks. Kept short: the members of all kinds stand in a skill. */
export const learningSteps = [
  v.object({
    does: v.literal('ask'),
    slide: v.pipe(v.number(), v.integer(), v.minValue(1)),
    id,
    kind: v.optional(v.string()),
    with: members('Its members, as the skill “Quiz” has them. Left out, it is removed'),
  }),
  v.object({
    does: v.literal('rule'),
    id,
    with: members('trigger, target, conditions, actions. Left out, it is removed'),
  }),
  v.object({
    does: v.literal('variable'),
    name: v.string(),
    kind: v.optional(v.picklist(['number', 'text', 'bool', 'list'])),
    initial: v.optional(v.string(), ''),
  }),
] as const;
export type LearningStep = v.InferOutput<(typeof learningSteps)[number]>;

const FAULTS: Readonly<Record<BlockFault, string>> = {
  noneRight: 'no option is right',
  severalRight: 'several options are right, but only one can be chosen',
  noBlank: 'the template has no {{blank}}',
  blankWithoutAnswer: 'a blank accepts no answer',
  nothingToOrder: 'there is nothing to order',
  nothingToMatch: 'a pair lacks a side',
  itemWithoutCategory: 'an item belongs to no category',
  groupWithoutName: 'a category has no label',
  fewAnswers: 'there are fewer than two answers to choose from',
  outOfScale: 'the right value is not on the scale',
  outOfReach: 'the slider has no step near enough to correctValue',
  noScale: 'the scale has no values',
};

/** Why it could not be done; "" when it is. */
export function changeLearning(deck: OpenDeck, step: LearningStep): string {
  switch (step.does) {
    case 'ask':
      return ask(deck, step);
    case 'rule': {
      const { id, with: rule } = step;
      const isThere = id !== undefined && recordsOf(deck, 'events').some((one) => one['id'] === id);
      if (id !== undefined && !isThere) return `there is no rule ${id}`;
      if (!rule)
        return id !== undefined && removeRecord(deck, 'events', id) ? '' : 'nothing to add';
      putRule(deck, { target: '', conditions: [], ...rule }, id);
      return '';
    }
    case 'variable': {
      const { name, kind, initial } = step;
      const known = recordsOf(deck, 'vars').find((one) => one['name'] === name)?.['id'];
      if (kind) putRecord(deck, 'vars', { name, kind, initial }, known ? `${known}` : undefined);
      else if (!known || !removeRecord(deck, 'vars', `${known}`))
        return `there is no variable ${name}`;
      return '';
    }
  }
}

function ask(
  deck: OpenDeck,
  { slide, id, kind, with: wanted }: Extract<LearningStep, { does: 'ask' }>,
) {
  const known = id === undefined ? undefined : blocksNow(deck).find((one) => one['id'] === id);
  if (id !== undefined && !known) return `there is no question ${id}`;
  if (!wanted) return id !== undefined && removeRecord(deck, 'objects', id) ? '' : 'nothing to ask';
  const own = `${known?.['kind'] ?? kind ?? ''}`;
  if (!isJudgedKind(own)) return `there is no kind “${own}”`;
  const wrong = faultIn(own, { ...known, ...wanted }, Object.keys(wanted));
  if (wrong !== '') return wrong;
  if (id !== undefined && known) updateBlock(deck, id, known, { ...known, ...wanted });
  else if (askOnSlide(deck, slide - 1, own, wanted) === '') return 'there is no such slide';
  return '';
}

function faultIn(kind: JudgedKind, block: object, names: readonly string[]): string {
  const strange = names.filter((name) => !Object.hasOwn(MEMBERS[kind], name));
  if (strange.length > 0) return `${kind} has no ${strange.join(', ')}`;
  return faultsOf(kind, block)
    .map((fault) => FAULTS[fault])
    .join(', ');
}

/** What a slide asks, for agents. */
export const askedOn = (deck: OpenDeck, key: string): string[] =>
  blocksNow(deck)
    .filter(({ link }) => `${link}`.startsWith(`${key}/`))
    .map(withoutKeys)
    .map(
      ({ id, kind, ...members }) =>
        `  Asks ${id}, ${kind}: ${JSON.stringify({ ...members, link: undefined })}`,
    );

/** The variables and rules of a deck, for agents. */
export const rulesOf = (deck: OpenDeck): string[] => [
  ...recordsOf(deck, 'vars').map((one) => `Variable ${JSON.stringify({ ...one, id: undefined })}`),
  ...rulesNow(deck).map(({ id, ...rule }) => `Rule ${id}: ${JSON.stringify(rule)}`),
];
