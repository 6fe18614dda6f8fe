import { Parser } from 'htmlparser2';
import type { Block } from './block.ts';

const SILENT: ReadonlySet<string> = new Set(['script', 'style', 'template', 'noscript']);
/** Around the text, as a menu is. */
const ASIDE: ReadonlySet<string> = new Set(['title', 'nav', 'select', 'button']);
/** What stands within a word or a line. */
const INLINE: ReadonlySet<string> = new Set(
  'a abbr b bdi cite code em font i kbd label mark q s small span strong sub sup time u wbr'.split(
    ' ',
  ),
);

/** What a web page says, without what only browsers read. */
export function pageBlocks(html: string): Block[] {
  const blocks: Block[] = [];
  let text = '';
  let level: number | undefined;
  let [silent, aside, linked] = [0, 0, 0];
  let inPageLink = false;

  const end = () => {
    const words = text.replace(/\s+/g, ' ').trim();
    // Nothing but links within the page: a table of contents.
    if (words) blocks.push({ text: words, level, aside: aside > 0 || linked >= words.length });
    text = '';
    linked = 0;
  };

  const parser = new Parser({
    onopentag(name, { href }) {
      if (SILENT.has(name)) silent += 1;
      if (name === 'a') inPageLink = href?.startsWith('#') ?? false;
      if (INLINE.has(name)) return;
      if (CELL.test(name)) text += ' ';
      else end();
      if (ASIDE.has(name)) aside += 1;
      if (HEADING.test(name)) level = Number(name[1]);
    },
    ontext(words) {
      if (silent > 0) return;
      text += words;
      if (inPageLink) linked += words.length;
    },
    onclosetag(name) {
      if (SILENT.has(name)) silent -= 1;
      if (name === 'a') inPageLink = false;
      if (INLINE.has(name) || CELL.test(name)) return;
      end();
      if (ASIDE.has(name)) aside -= 1;
      if (HEADING.test(name)) level = undefined;
    },
  });
  parser.end(html);
  end();
  return blocks;
}

const HEADING = /^h[1-6]$/;
const CELL = /^(?:t[dh]|br|img)$/;
