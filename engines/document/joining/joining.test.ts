import { beforeAll, expect, it } from 'vitest';
import { startTogether } from '../../together/loroInNode.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import { documentOf } from '../samples/documentOf.ts';
import { paragraph, realFile, realFiles, run, writeIn } from '../samples/writeIn.ts';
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

it('leaves the choice where both have changed one paragraph, and does not take a comment for a change', () => {
  const type = (text: string) => (document: CrdtEditor) => document.insertText(0, 0, text);
  const comment: Write = (document) => {
    document.addComment(0, 1, 'Ada', '2026-01-02T03:04:05Z', 'Why?', '[]', 'a');
    document.setCommentAnchor(1, 0, 1, 0, 2);
  };
  const isNews = (write: Write) => {
    const { document } = writeIn(letter);
    write(document);
    return !sayTheSame(letter, document.toDocx(''));
  };
  expect([isNews(type('A ')), isNews(comment)]).toEqual([true, false]);
  expect(join(letter, type('A '), type('B '))).toBeNull();
  expect(textsOf(join(letter, type('A '), comment))?.[0]).toBe('A One');
  expect(textsOf(join(letter, comment, type('B ')))?.[0]).toBe('B One');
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
