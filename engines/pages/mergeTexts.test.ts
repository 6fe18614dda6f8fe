import { expect, test } from 'vitest';
import { chance } from '../together/samples/chance.ts';
import { mergeTexts } from './mergeTexts.ts';

const base = `<h1>Shop</h1>
<p>Open on Monday from nine</p>
<p>Call us</p>
`;
type Edit = [find: string, put: string];
const edited = ([find, put]: Edit) => base.replace(find, put);

test.each<{ when: string; mine: Edit; theirs: Edit; merged: Edit[] }>([
  {
    when: 'in different lines',
    mine: ['Shop', 'Our shop'],
    theirs: ['Call us', 'Write to us'],
    merged: [
      ['Shop', 'Our shop'],
      ['Call us', 'Write to us'],
    ],
  },
  {
    when: 'in one line',
    mine: ['Monday', 'Monday and Friday'],
    theirs: ['nine', 'ten'],
    merged: [
      ['Monday', 'Monday and Friday'],
      ['nine', 'ten'],
    ],
  },
  {
    when: 'the same word',
    mine: ['Monday', 'Friday'],
    theirs: ['Monday', 'Sunday'],
    merged: [['Monday', 'Friday']],
  },
  {
    when: 'in one place',
    mine: ['<p>Call', '<p>Mine</p>\n<p>Call'],
    theirs: ['<p>Call', '<p>Theirs</p>\n<p>Call'],
    merged: [['<p>Call', '<p>Mine</p>\n<p>Theirs</p>\n<p>Call']],
  },
  {
    when: 'a line that now stands in something',
    mine: ['Monday', 'Friday'],
    theirs: ['<p>Open on Monday from nine</p>', '<div>\n<p>Open on Monday from ten</p>\n</div>'],
    merged: [['<p>Open on Monday from nine</p>', '<div>\n<p>Open on Friday from ten</p>\n</div>']],
  },
  {
    when: 'a line of which little is left',
    mine: [' on Monday from nine', ''],
    theirs: ['<p>Open', '<p>Now and then, we open'],
    merged: [['<p>Open on Monday from nine', '<p>Now and then, we open']],
  },
  {
    when: 'a line that is gone',
    mine: ['Monday', 'Friday'],
    theirs: ['<p>Open on Monday from nine</p>\n', ''],
    merged: [['Monday', 'Friday']],
  },
  {
    when: 'alike',
    mine: ['Monday', 'Friday'],
    theirs: ['Monday', 'Friday'],
    merged: [['Monday', 'Friday']],
  },
])('two have changed a text: $when', ({ mine, theirs, merged }) => {
  const all = merged.reduce((text, [find, put]) => text.replace(find, put), base);
  expect(mergeTexts(base, edited(mine), edited(theirs))).toBe(all);
});

test('whatever either writes is there afterwards, and nothing twice', () => {
  const { below, pick } = chance(7);
  for (let round = 0; round < 300; round += 1) {
    const write = (name: string) => {
      let text = base;
      const words = Array.from({ length: 4 }, (_, at) => `${name}${at}`);
      for (const word of words) {
        const isLine = below(3) === 0;
        const places = [...text.matchAll(isLine ? /^/gm : /\b/g)].map(({ index }) => index);
        const place = pick(places);
        text = text.slice(0, place) + (isLine ? `${word}\n` : ` ${word} `) + text.slice(place);
      }
      return { text, words };
    };
    const [mine, theirs] = [write('mine'), write('theirs')];
    const merged = mergeTexts(base, mine.text, theirs.text);
    for (const word of [...mine.words, ...theirs.words]) {
      expect(merged.split(word), `${word} in ${merged}`).toHaveLength(2);
    }
  }
});
