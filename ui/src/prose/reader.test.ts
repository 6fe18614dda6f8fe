/*
 * Checks that a MarkdownReader which sees a text grow gives the same blocks at every length as a
 * new reader that sees that length at once.
 */
import { expect, test } from 'vitest';
import { MarkdownReader } from './reader.ts';

const DOCS = [
  '# a\n\ntext *b* `c`\nmore\n\n1. x\n\n2. y\n   z\n\n12\n\n3. w\n\n- p\n- q\n\n  r\n\n+ s\n',
  '```js\nlet a;\n\nb\n```\n\n~~~\nx\n~~~\ntext\n```\nopen\n\nstill',
  '|a|b|\n|-|-|\n|1|2|\n\n|a|\n|-|\nx\n\n> q\nlazy\n\n> r\n> - s\n>\n> t\n\n---\n\nset\n===\n\n***\ntext\n---\n',
  '    code\n\n    more\n\ntext\n    not code\n\n<div>\n\n*a*\n\n</div>\n\n<!-- x\n\ny -->\n\n<script>\n\na</script>\n\nb',
  'a [b][c] d\n\ntext\n\n[c]: /x "t"\n\n- a\n\n[d]: /y\n"title"\n\nend [d]',
  '* a\n\n**b**\n\n* c\n\n--\n\n- d\n\n---\n\n- e\n  1. f\n\n     g\n\n   h\n\ni\n \nj\n\n\n\nk  \nl\\\nm',
  'a \\(x_1\n+ y_2\\) b\n\n$$\nx\n=\n- y\n$$\n\n\\[\nopen\n\nstill \\]\n\n1. z $$ \n   w $$\n\n\\[\nv\n\\]\n',
];
test.each(DOCS)('%j is read alike whole and piece by piece', (doc) => {
  // Steps of 1 to 8 characters cut the texts at different places, such as in the middle of a fence
  // or a list sign.
  for (let step = 1; step < 9; step++) {
    // Made once per step size: its settled blocks must carry over from one length to the next, or
    // nothing would be tested.
    const reader = new MarkdownReader();
    for (let end = 0; end <= doc.length; end += step) {
      const part = doc.slice(0, end);
      expect(reader.read(part), part).toEqual(new MarkdownReader().read(part));
    }
  }
});
