import { isKind, MEMBERS } from '../kinds/blockKinds.ts';
import { listIn, recordIn, textIn } from '../kinds/members.ts';
import { piecesOf } from '../kinds/template.ts';
import { blockOf, type Block } from './block.ts';

const GAP = '……';

/** What a block asks, in one line. */
export function askedBy({
  question,
  data,
  kind,
}: Pick<Block, 'question' | 'data' | 'kind'>): string {
  if (question.trim() !== '') return question;
  const { template, prompt, title, label, text, content, front } = recordIn(data);
  const gaps = (marked: string) =>
    piecesOf(marked).map((piece) =>
      piece.mark === undefined || kind === 'hotText' ? piece.text : GAP,
    );
  const first = [gaps(textIn(template)).join(''), prompt, title, label, text, content, front];
  return first.map((one) => textIn(one).trim()).find(Boolean) ?? '';
}

/** The members of a list's items that people read, in their order. */
const SAID = ['text', 'label', 'left', 'title', 'front', 'question', 'scene', 'date'];

/**
 * A block as text, line by line, for wherever nobody can work with it: small pictures of slides, and office programs. It tells
 * no answers, and says things in an order that tells none.
 */
export function blockText(data: unknown): string[] {
  const block = blockOf(data);
  const { kind, options } = block;
  const asked = askedBy(block);
  const items = isKind(kind) ? itemsOf(kind, data) : [];
  const said =
    kind === 'hotText' ? [] : options.length > 0 ? options.map(({ text }) => text) : items;
  return [asked, ...said.map((one) => (one.trim() === '' ? '' : `•  ${one.trim()}`))].filter(
    (line) => line.trim() !== '',
  );
}

function itemsOf(kind: keyof typeof MEMBERS, data: unknown): string[] {
  const stored = recordIn(data);
  // Those on the right of a matching, like the items of a sorting, stand in an order that tells nothing.
  const sides = listIn(stored['pairs']).map((pair) => textIn(recordIn(pair)['right']));
  const lists = Object.entries(MEMBERS[kind]).filter(
    ([name, { is }]) => is === 'list' && name !== 'blanks',
  );
  const items = lists.flatMap(([name]) =>
    listIn(stored[name])
      .map(recordIn)
      .map((item) => SAID.map((member) => textIn(item[member])).find(Boolean) ?? ''),
  );
  return kind === 'sorting' ? items.toSorted() : [...items, ...sides.toSorted()];
}
