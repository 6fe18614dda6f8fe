import { changesIn, type Changes } from '../changes.ts';
import type { HeldFile } from '../heldFile.ts';
import { beginChanges } from '../stretches.ts';

/** As little as a format can be: lists with an empty line between them, each a stretch. */
export function openLists(source: string, document = beginChanges(formatOf(source))) {
  const changes = changesIn(document, formatOf(source));
  const now = () =>
    listsOf(source)
      .map((lines, at) => changes.made(`list${at}`) ?? lines.join('\n'))
      .join('\n\n');
  return { ...changes, now };
}

export type Lists = Changes<string> & { now: () => string };

const listsOf = (source: string) => source.split('\n\n').map((list) => list.split('\n'));

export function formatOf(source: string): HeldFile<string> {
  const lists = listsOf(source);
  const idsOf = (at: number) => (lists[at] ?? []).map((_, line) => `${at}.${line}`);
  const placeOf = (id: string) => /^(?:list(\d+)|(\d+)\.(\d+))$/.exec(id)?.slice(1) ?? [];
  const lineOf = (id: string) => {
    const [, list, line] = placeOf(id);
    return lists[Number(list)]?.[Number(line)];
  };
  return {
    form: { letters: 'LIST', major: 1, minor: 0 },
    digest: source,
    rises: 1,
    read(id) {
      const [list] = placeOf(id);
      return list ? { kids: idsOf(Number(list)) } : { text: lineOf(id) };
    },
    stretchOf(id) {
      const [list, own] = placeOf(id);
      const at = Number(list ?? own);
      return lists[at] && { number: at + 1, nodes: [`list${at}`, ...idsOf(at)] };
    },
    make(id, { text, kids, set }) {
      if (id.startsWith('list')) {
        const lines = kids.filter(({ gone }) => !gone);
        return lines.map((kid) => kid.made ?? lineOf(kid.id)).join('\n');
      }
      const letters = text.map(({ insert }) => insert).join('');
      return set['sign'] === undefined ? letters : `${String(set['sign'])} ${letters}`;
    },
  };
}
