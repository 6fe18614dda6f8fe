import { textIn } from '../../../lessons/kinds/members.ts';
import { withPictures } from '../../../lessons/kinds/pictures.ts';
import { blocksNow, recordsOf } from '../now/learningNow.ts';
import type { DeckWriter } from '../writer.ts';
import { addBlock, withoutKeys } from './blocks.ts';
import { putRecord } from './records.ts';
import { renamed } from './renamed.ts';
import { heldRules, onlySlides } from './rules.ts';

/**
 * Within an edit: what was copied has its blocks as well, with the rules that wait for them, or for the copied shapes
 * themselves. `names` tells what slides and shapes are called there: "256" and "256/4", and `bring` takes over a picture that
 * a block names, and answers its name there.
 */
export function copyBlocks(
  from: Pick<DeckWriter, 'changes' | 'deck' | 'held'>,
  to: DeckWriter,
  names: ReadonlyMap<string, string>,
  bring: (picture: string) => string = (picture) => picture,
): void {
  const isCopied = (link: string) =>
    names.has(link) || names.has(link.slice(0, link.lastIndexOf('/')));
  const known = new Map(names);
  const blocks = blocksNow(from).filter(({ link }) => isCopied(textIn(link)));
  for (const block of blocks) {
    const { id, kind, ...members } = withPictures(block['kind'], withoutKeys(block), bring);
    const { link } = renamed({ link: textIn(block['link']) }, names);
    known.set(textIn(id), addBlock(to, link, textIn(kind), members));
  }
  const rules = heldRules(from).filter(({ target }) => {
    const name = textIn(target);
    return known.has(name) || isCopied(name);
  });
  const isElsewhere = from.changes !== to.changes;
  for (const { id: _, ...rule } of rules) {
    const own = isElsewhere ? onlySlides(rule, (key) => names.has(key)) : rule;
    putRecord(to, 'events', renamed(own, known));
  }
  bringVariables(from, to, JSON.stringify([blocks, rules]));
}

/** Those that are spoken of, unless there are some of that name. */
function bringVariables(
  from: Parameters<typeof copyBlocks>[0],
  to: DeckWriter,
  spoken: string,
): void {
  const there = new Set(recordsOf(to, 'vars').map(({ name }) => name));
  for (const { id: _, ...variable } of recordsOf(from, 'vars')) {
    const { name } = variable;
    if (!there.has(name) && spoken.includes(JSON.stringify(name))) putRecord(to, 'vars', variable);
  }
}
