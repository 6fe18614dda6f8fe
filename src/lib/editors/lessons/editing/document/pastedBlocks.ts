import { htmlToMarkup } from '@dovrane/engines/lessons/markup/htmlToMarkup.ts';
import { recordIn, textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import type { Attrs, Node, TagParseRule } from '@tiptap/pm/model';
import { jsonIn } from '#lib/core/jsonIn.ts';

// What is copied in a lesson comes back with all that it is. Of what comes from elsewhere, lists, tables and pictures become blocks.

const COPIED = 'data-lesson-block';

/** Written to the clipboard beside the words of a block. Its id stays with the one that is there. */
export const copiedAs = ({ type, attrs }: Node) => ({
  [COPIED]: JSON.stringify({ ...attrs, nodeId: undefined, node: type.name }),
});

/** Comes before what the element itself would say. */
export const copiedRule = (name: string): TagParseRule => ({
  tag: `[${COPIED}*='"node":"${name}"']`,
  priority: 60,
  getAttrs(element): Attrs | false {
    const { node, ...attributes } = recordIn(jsonIn(element.getAttribute(COPIED) ?? ''));
    if (node !== name) return false;
    return {
      ...attributes,
      variant: attributes['variant'] == null ? null : textIn(attributes['variant']),
      props: recordIn(attributes['props']),
    };
  },
});

const wordsIn = (element: Element) => htmlToMarkup(element.innerHTML.replace(/\s+/g, ' ')).trim();

/** Lists within a list follow the words they stand under. */
function itemsIn(list: Element): { text: string }[] {
  return [...list.children].flatMap((item) => {
    if (item.matches('ul, ol')) return itemsIn(item);
    const own = item.cloneNode(true);
    if (!(own instanceof Element)) return [];
    for (const inner of own.querySelectorAll('ul, ol')) inner.remove();
    const text = wordsIn(own);
    const below = [...item.querySelectorAll(':scope > ul, :scope > ol')].flatMap(itemsIn);
    return text ? [{ text }, ...below] : below;
  });
}

export const listRule: TagParseRule = {
  tag: 'ul, ol',
  getAttrs(list) {
    const items = itemsIn(list);
    const variant = list.matches('ol') ? 'numbered' : 'bulleted';
    return items.length > 0 && { blockType: 'list', variant, props: { items } };
  },
};

export const tableRule: TagParseRule = {
  tag: 'table',
  getAttrs(table) {
    const rows = [...table.querySelectorAll('tr')].map((row) =>
      [...row.querySelectorAll('th, td')].map(wordsIn),
    );
    const hasHead = table.querySelector('tr')?.querySelector('td') === null;
    const headers = hasHead ? (rows.shift() ?? []) : [];
    return headers.length + rows.length > 0 && { blockType: 'table', props: { headers, rows } };
  },
};

/** Those that lie on the web: files come by themselves. */
export const pictureRule: TagParseRule = {
  tag: 'img[src^="http"]',
  getAttrs: (picture) => ({
    props: {
      image: {
        mode: 'url',
        value: picture.getAttribute('src') ?? '',
        alt: picture.getAttribute('alt') ?? '',
      },
    },
  }),
};
