import { defaultMarkdownParser } from 'prosemirror-markdown';

export type Token = ReturnType<typeof tokenizer.parse>[number];

/** What links of a text may refer to; they count in all of its blocks. */
export type Definitions = Readonly<Record<string, { title: string; href: string }>>;

/** What is known before a text is read, and what is found out meanwhile. */
export interface Reading {
  references: Definitions;
  /** From which to which line each block goes, counted from 0. */
  places: (readonly [from: number, to: number])[];
}

/** Reads the dialect of the editor: tags are words, and every line of a paragraph is a line. */
export const { tokenizer } = defaultMarkdownParser;
tokenizer
  .configure('default')
  .set({ html: false, linkify: true, breaks: true })
  .enable(['table', 'strikethrough', 'linkify']);
// "plan.md" is a file, though there are hosts that end so.
tokenizer.linkify.set({ fuzzyLink: false });

tokenizer.inline.ruler.before('emphasis', 'highlight', (state, silent) => {
  const { pos, posMax } = state;
  const words = /^==(?=[^\s=])(.*?[^\s=])==(?!=)/.exec(state.src.slice(pos, posMax))?.[1];
  if (words === undefined) return false;
  if (!silent) {
    state.push('highlight_open', 'mark', 1);
    state.pos += 2;
    state.posMax = state.pos + words.length;
    state.md.inline.tokenize(state);
    state.push('highlight_close', 'mark', -1);
    state.posMax = posMax;
  }
  state.pos = pos + words.length + 4;
  return true;
});

/** Tells lists with tasks from others, and those with blank lines between their items. */
tokenizer.core.ruler.push('lists', ({ tokens }) => {
  const open: { list: Token; parts: Token[]; hasTasks: boolean }[] = [];
  for (const [at, token] of tokens.entries()) {
    if (/^(bullet|ordered)_list_open$/.test(token.type)) {
      open.push({ list: token, parts: [], hasTasks: false });
    }
    const around = open.at(-1);
    if (!around) continue;
    const { list, parts } = around;
    if (token.type.startsWith('list_item')) {
      parts.push(token);
      const words = tokens[at + 2];
      if (list.type.startsWith('bullet') && words && takeBox(token, words)) around.hasTasks = true;
    } else if (token.type === 'paragraph_open') {
      if (!token.hidden && token.level === list.level + 2) list.attrSet('loose', '');
    } else if (/^(bullet|ordered)_list_close$/.test(token.type)) {
      open.pop();
      if (!around.hasTasks) continue;
      for (const part of [list, ...parts, token]) {
        part.type = part.type.replace(/^(bullet_list|list_item)/, (name) => TASKS[name] ?? name);
      }
    }
  }
});

const TASKS: Readonly<Record<string, string>> = {
  bullet_list: 'task_list',
  list_item: 'task_item',
};

/** The box of a task becomes a property of its item. */
function takeBox(item: Token, words: Token): boolean {
  const first = words.type === 'inline' ? words.children?.[0] : undefined;
  const box = first?.type === 'text' ? /^\[([ xX])\](?:\s+|$)/.exec(first.content) : null;
  if (!first || !box) return false;
  first.content = first.content.slice(box[0].length);
  item.attrSet('checked', String(box[1] !== ' '));
  return true;
}

/** The words of a cell stand in a paragraph, and a picture alone on its line in none. */
tokenizer.core.ruler.push('paragraphs', (state) => {
  const tokens: Token[] = [];
  const paragraph = (nesting: 1 | -1) =>
    new state.Token(nesting > 0 ? 'paragraph_open' : 'paragraph_close', 'p', nesting);
  for (let at = 0; at < state.tokens.length; at += 1) {
    const [token, words] = [state.tokens[at], state.tokens[at + 1]];
    if (!token) continue;
    const picture = words?.children?.[0];
    if (
      token.type === 'paragraph_open' &&
      picture?.type === 'image' &&
      words?.children?.length === 1 &&
      !state.tokens[at - 1]?.type.endsWith('item_open')
    ) {
      tokens.push(Object.assign(picture, { type: 'picture', level: token.level, map: token.map }));
      at += 2;
      continue;
    }
    tokens.push(token);
    if (words && /^t[hd]_open$/.test(token.type)) {
      tokens.push(paragraph(1), withBreaks(words), paragraph(-1));
      at += 1;
    }
  }
  state.tokens = tokens;
  const { places }: Partial<Reading> = state.env;
  places?.push(...tokens.flatMap(({ level, map }) => (level === 0 && map ? [map] : [])));
});

/** A cell has one line in the text, so its line breaks are tags. */
function withBreaks(words: Token): Token {
  words.children = (words.children ?? []).flatMap((token) => {
    if (token.type !== 'text') return [token];
    return token.content
      .split(/(<br *\/?>)/i)
      .map((part, index) =>
        Object.assign(Object.create(token), index % 2 ? { type: 'hardbreak' } : { content: part }),
      );
  });
  return words;
}
