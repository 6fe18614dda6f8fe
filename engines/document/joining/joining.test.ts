import { beforeAll, expect, it } from 'vitest';
import { chance } from '../../together/samples/chance.ts';
import { startTogether } from '../../together/loroInNode.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import { MATH } from '../../office/names.ts';
import { documentOf } from '../samples/documentOf.ts';
import { paragraph, realFile, realFiles, run, writeIn, xmlIn } from '../samples/writeIn.ts';
import type { NoteRecord, RevisionRecord, RunRecord } from '../records.ts';
import { joinDocuments, sayTheSame } from './joinDocuments.ts';

beforeAll(startTogether);

type Write = (document: CrdtEditor) => void;

function join(base: Uint8Array, ours: Write, theirs: Write): CrdtEditor | null {
  const [own, other] = [ours, theirs].map((write) => {
    const { document } = writeIn(base);
    write(document);
    return document.toDocx('');
  });
  const joined = own && other && joinDocuments(base, own, other);
  return joined ? CrdtEditor.fromDocx(joined) : null;
}

const textsOf = (document: CrdtEditor | null) =>
  document &&
  Array.from({ length: document.blockCount() }, (_, block) => document.paragraphText(block));

const letter = documentOf(['One', 'Two', 'Three'].map((text) => paragraph(run(text))).join(''));

it('keeps what two have written in different paragraphs, with all that belongs to it', () => {
  const joined = join(
    letter,
    (document) => {
      document.insertText(0, 3, ' mine');
      document.setLink(0, 4, 8, 'https://example.org/mine');
      document.splitBlock(2, 5);
      document.insertText(3, 0, 'Last');
      document.applyList(3, 'bullet');
      document.addComment(0, 1, 'Ada', '2026-01-02T03:04:05Z', 'Mine', '[]', 'a');
      document.setCommentAnchor(1, 0, 0, 0, 3);
    },
    (document) => {
      document.insertText(1, 3, ' theirs');
      document.setLink(1, 4, 10, 'https://example.org/theirs');
      document.addComment(0, 1, 'Bo', '2026-01-02T03:04:05Z', 'Theirs', '[]', 'b');
      document.setCommentAnchor(1, 0, 0, 0, 3);
    },
  );
  expect(textsOf(joined)).toEqual(['One mine', 'Two theirs', 'Three', 'Last']);
  const linksIn = (block: number) =>
    JSON.parse(joined?.paragraphRunsJson(block) ?? '').flatMap(({ href = [] }) => href);
  expect([linksIn(0), linksIn(1)]).toEqual([
    ['https://example.org/mine'],
    ['https://example.org/theirs'],
  ]);
  expect(JSON.parse(joined?.paragraphListJson(3) ?? '').glyph).toBe('•');
});

const sentence = documentOf(
  paragraph(run('We meet on '), run('Monday', '<w:b/>'), run(' at noon.')) +
    paragraph() +
    paragraph(run('Yours')),
);
const type =
  (at: number, text: string, gone = 0): Write =>
  (document) => {
    document.insertText(0, at + gone, text);
    if (gone > 0) document.deleteText(0, at, gone);
  };

it.each<{ when: string; ours: Write; theirs: Write; joined: string[] | null }>([
  {
    when: 'different words',
    ours: type(0, 'All of us', 2),
    theirs: type(21, 'half past one', 4),
    joined: ['All of us meet on Monday at half past one.', '', 'Yours'],
  },
  {
    when: 'one place',
    ours: type(25, ' sharp'),
    theirs: type(25, ' or so'),
    joined: ['We meet on Monday at noon sharp or so.', '', 'Yours'],
  },
  {
    when: 'a paragraph that one has cut in two',
    ours(document) {
      document.splitBlock(0, 17);
      document.insertText(1, 0, 'Come ');
    },
    theirs: type(3, 'all '),
    joined: ['We all meet on Monday', 'Come  at noon.', '', 'Yours'],
  },
  {
    when: 'an empty paragraph',
    ours: (document) => document.insertText(1, 0, 'Mine'),
    theirs: (document) => document.insertText(1, 0, 'Theirs'),
    joined: ['We meet on Monday at noon.', 'Theirs', 'Mine', 'Yours'],
  },
  {
    when: 'a sentence that one has given a footnote',
    ours(document) {
      document.insertFootnote(0, 17);
      document.insertText(0, 25, ' sharp');
    },
    theirs: type(3, 'all '),
    joined: ['We all meet on Monday at noon sharp.', '', 'Yours'],
  },
  { when: 'the same word', ours: type(21, 'one', 4), theirs: type(21, 'two', 4), joined: null },
])('joins two texts where both have written in $when', ({ when, ours, theirs, joined }) => {
  const both = join(sentence, ours, theirs);
  expect(textsOf(both)).toEqual(joined);
  expect(JSON.parse(both?.footnotesJson() ?? '[]')).toHaveLength(when.includes('footnote') ? 1 : 0);
});

it('keeps how letters look, links, and what somebody proposes, whoever did it in one sentence', () => {
  const date = '2026-01-02T03:04:05Z';
  const joined = join(
    sentence,
    (document) => {
      document.trackInsert(0, 26, ' Or later.', date);
      document.trackDelete(0, 0, 2, date);
      document.applyFormat(0, 3, 7, 'italic', 'true');
      document.setLink(0, 21, 25, 'https://example.org/noon');
      document.applyParaProp(0, 'align', 'center');
    },
    (document) => {
      document.insertText(0, 11, 'a ');
      document.applyFormat(0, 20, 22, 'underline', 'true');
      document.applyParaProp(0, 'style', 'Heading1');
    },
  );
  const runs: RunRecord[] = JSON.parse(joined?.paragraphRunsJson(0) ?? '[]');
  const lettersOf = (has: (run: RunRecord) => unknown) =>
    runs
      .filter(has)
      .map(({ t }) => t)
      .join('|');
  expect(runs.map(({ t }) => t).join('')).toBe('We meet on a Monday at noon. Or later.');
  expect([
    lettersOf(({ i }) => i),
    lettersOf(({ u }) => u),
    lettersOf(({ href }) => href === 'https://example.org/noon'),
    joined?.paragraphAlign(0),
    JSON.parse(joined?.paragraphPropsJson(0) ?? '').style,
  ]).toEqual(['meet', 'at', 'noon', 'center', 'Heading1']);
  const revisions: RevisionRecord[] = JSON.parse(joined?.revisionsJson(0) ?? '[]');
  expect(revisions.map(({ kind, lo, hi }) => [kind, lo, hi])).toEqual([
    ['del', 0, 2],
    ['ins', 28, 38],
  ]);
});

it('leaves the choice where both have changed one word, and does not take a comment for a change', () => {
  const change = (text: string) => type(0, text, 3);
  const comment: Write = (document) => {
    document.addComment(0, 1, 'Ada', '2026-01-02T03:04:05Z', 'Why?', '[]', 'a');
    document.setCommentAnchor(1, 0, 1, 0, 2);
  };
  const isNews = (write: Write) => {
    const { document } = writeIn(letter);
    write(document);
    return !sayTheSame(letter, document.toDocx(''));
  };
  expect([isNews(change('A')), isNews(comment)]).toEqual([true, false]);
  expect(join(letter, change('A'), change('B'))).toBeNull();
  expect(textsOf(join(letter, change('A'), comment))?.[0]).toBe('A');
  expect(textsOf(join(letter, comment, change('B')))?.[0]).toBe('B');
});

it('joins what is written at both ends of files from other programs', () => {
  for (const name of realFiles) {
    const base = realFile(name);
    const { document } = writeIn(base);
    const blocks = Array.from({ length: document.blockCount() }, (_, block) => block);
    const writable = blocks.filter((block) => document.ensureEditable(block));
    const [first = 0, last = 0] = [writable[0], writable.at(-1)];
    if (first === last) continue;
    const before = textsOf(document);
    const type = (block: number) => (one: CrdtEditor) => one.insertText(block, 0, 'New ');
    const expected = before?.map((text, block) =>
      block === first || block === last ? `New ${text}` : text,
    );
    expect(textsOf(join(base, type(first), type(last))), name).toEqual(expected);
  }
});

it('makes no letters of an equation that somebody has put into the sentence', () => {
  const equation = `<m:oMath xmlns:m="${MATH}"><m:r><m:t>x=2</m:t></m:r></m:oMath>`;
  const base = documentOf(paragraph(run('The mean rises.')));
  const own = documentOf(paragraph(run('The mean '), equation, run('rises.')));
  const { document } = writeIn(base);
  document.insertText(0, 14, ' now');
  const other = document.toDocx('');
  for (const joined of [joinDocuments(base, own, other), joinDocuments(base, other, own)]) {
    expect(joined && xmlIn(joined)).toContain(equation);
    expect(textsOf(joined && CrdtEditor.fromDocx(joined))?.[0]).toContain('rises now.');
  }
});

it('loses no word and no footnote, whatever two people do at once', () => {
  const { below, pick } = chance(9);
  const notesIn = (document: CrdtEditor) => {
    const notes: NoteRecord[] = JSON.parse(document.footnotesJson());
    return notes.map(({ text }) => text);
  };
  let count = 0;
  for (let round = 0; round < 80; round += 1) {
    const [own, other] = ['a', 'b'].map((name) => {
      const { document } = writeIn(sentence, name);
      const words = Array.from({ length: 1 + below(3) }, (_, at) => `${name}${round}x${at}`);
      const written = words.filter((word) => {
        const block = below(3);
        const spots = [...document.paragraphText(block).matchAll(/(?<= )/g)];
        const at = pick([0, ...spots.map(({ index }) => index)]);
        const kind = below(4);
        if (kind === 0) document.splitBlock(block, at);
        if (kind === 1) document.setFootnoteText(document.insertFootnote(block, at), word);
        return kind > 1 && document.insertText(block, at, `${word} `);
      });
      return { document, written, bytes: document.toDocx('') };
    });
    const bytes = own && other && joinDocuments(sentence, own.bytes, other.bytes);
    if (!bytes) continue;
    count += 1;
    const joined = CrdtEditor.fromDocx(bytes);
    const text = textsOf(joined)?.join('\n') ?? '';
    for (const word of [...own.written, ...other.written]) {
      expect(text.split(`${word} `), `${word} in ${text}`).toHaveLength(2);
    }
    const notes = [...notesIn(own.document), ...notesIn(other.document)];
    expect(notesIn(joined).toSorted()).toEqual(notes.toSorted());
  }
  expect(count).toBeGreaterThan(40);
});
