import { listIn, recordIn, type Member, type Members } from '../kinds/members.ts';
import { FLOW_BLOCKS, FLOW_TYPES, isFlowType, readProps } from './blocks.ts';
import { readFlowBlock } from './lesson.ts';

/**
 * What is wrong with a block that somebody wrote without an editor, in words that say how to mend it. Players take such a block
 * as it is; whoever writes one is told.
 */
export function faultsInBlock(stored: unknown): string[] {
  const { type, variant, props } = readFlowBlock(stored);
  if (!isFlowType(type)) return [`"${type}" is no type of block: take ${FLOW_TYPES.join(', ')}`];
  const kind: { variants?: readonly string[]; members: Members } = FLOW_BLOCKS[type];
  const looks = kind.variants;
  const outside = Object.keys(recordIn(stored)).filter((name) => !OF_ALL.has(name));
  if (outside.length > 0) return [`${type}: put ${outside.join(', ')} into "props"`];
  if (Object.keys(props).length === 0 && !SPEAKS_ALONE.has(type)) {
    return [`${type} is empty: its "props" are ${Object.keys(kind.members).join(', ')}`];
  }
  return [
    ...(variant && looks && !looks.includes(variant)
      ? [`${type} has no variant "${variant}": ${looks.join(', ')}`]
      : []),
    ...misread(kind.members, props, type),
    ...(UNANSWERABLE[type]?.(props) ?? []).map((fault) => `${type}: ${fault}`),
  ];
}

/** What every block has, whatever its type. */
const OF_ALL = new Set(['type', 'variant', 'props', 'id']);
/** These are something without saying anything. */
const SPEAKS_ALONE = new Set(['divider', 'spacer', 'continue']);

function misread(members: Members, stored: unknown, place: string): string[] {
  return Object.entries(recordIn(stored)).flatMap(([name, value]) => {
    const member = members[name];
    if (!member)
      return name === 'id' ? [] : [`${place} has no "${name}": ${Object.keys(members).join(', ')}`];
    return value == null ? [] : misreadMember(member, value, `${place}.${name}`);
  });
}

function misreadMember(member: Member, value: unknown, place: string): string[] {
  switch (member.is) {
    case 'text':
      if (typeof value === 'object') return [`${place} is a text`];
      return member.among?.includes(String(value)) === false
        ? [`${place} is one of ${member.among.join(', ')}`]
        : [];
    case 'number':
      return Number.isFinite(Number(value)) ? [] : [`${place} is a number`];
    case 'texts':
    case 'rows':
      return Array.isArray(value) ? [] : [`${place} is a list`];
    case 'list':
      if (!Array.isArray(value)) return [`${place} is a list of records`];
      return listIn(value).flatMap((one, at) => misread(member.of, one, `${place}[${at}]`));
    case 'record':
      return misread(member.of, value, place);
    case 'maybe':
      return misreadMember(member.of, value, place);
    default:
      return [];
  }
}

const noneRight = (options: readonly { correct: boolean }[]) =>
  options.some(({ correct }) => correct) ? [] : ['mark what is right with "correct": true'];

/** Checks that nobody could answer rightly. */
const UNANSWERABLE: Partial<Record<string, (props: unknown) => string[]>> = {
  mcq: (props) => noneRight(readProps('mcq', props).options),
  multiple_response: (props) => noneRight(readProps('multiple_response', props).options),
  quiz(props) {
    const { questions } = readProps('quiz', props);
    if (questions.length === 0) return ['it has no questions'];
    return questions.flatMap(({ question, options }) =>
      noneRight(options).map((fault) => `"${question}": ${fault}`),
    );
  },
  labeled_graphic: (props) =>
    readProps('labeled_graphic', props).labels.length > 0 ? [] : ['it has no labels'],
  scenario(props) {
    const { scenes } = readProps('scenario', props);
    if (!scenes[0]?.choices.length) return ['its first scene has no choices'];
    const ids = new Set(scenes.map(({ id }) => id));
    return scenes
      .flatMap(({ choices }) => choices)
      .filter(({ nextSceneId }) => nextSceneId && !ids.has(nextSceneId))
      .map(({ text, nextSceneId }) => `"${text}" leads to no scene: "${nextSceneId}"`);
  },
  fill_blank(props) {
    const { text, blanks } = readProps('fill_blank', props);
    const named = [...text.matchAll(/\{\{([^{}]+)\}\}/g)].flatMap(([, id]) => id?.trim() ?? []);
    const answered = new Set(
      blanks.filter(({ correct }) => correct.length > 0).map(({ id }) => id),
    );
    if (named.length === 0) return ['its text names no blank as {{id}}'];
    return named
      .filter((id) => !answered.has(id) && !id.includes(':'))
      .map((id) => `the blank "${id}" has no accepted answer`);
  },
  matching: (props) =>
    readProps('matching', props).pairs.length > 1 ? [] : ['it needs two pairs at least'],
  sorting(props) {
    const { items, categories } = readProps('sorting', props);
    if (items.length < 2) return ['it needs two items at least'];
    return items
      .filter(({ correctGroup }) => categories.length > 0 && !categories.includes(correctGroup))
      .map(({ text }) => `"${text}" belongs to none of the categories`);
  },
};
