import { afterEach, expect, it, vi } from 'vitest';
import { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import { MATH } from '@dovrane/engines/office/names.ts';
import type { ListedRevision } from '@dovrane/engines/document/records.ts';
import { documentOf } from '@dovrane/engines/document/samples/documentOf.ts';
import { paragraph, run, writeIn } from '@dovrane/engines/document/samples/writeIn.ts';
import type { CommentRecord } from '#lib/bridge/wire/comments.ts';
import { findQuote } from '#lib/editors/documents/comments/textAnchors.ts';
import type { ActingCall } from '../../area/tool.ts';
import { makeArtifact, wordFileOf, writeArtifactFiles } from '../../artifacts/artifacts.ts';
import { findMainFile } from '../../artifacts/findMainFile.ts';
import { keepContent } from '../../common/contents.ts';
import { startTestModel, type Said, type TestModel } from '../../testModel.ts';
import { signIn, startTestService } from '../../testService.ts';
import { wordFile } from '../wordFile.ts';
import { proposeChanges } from './proposeChanges.ts';
import { reviseWord } from './reviseWord.ts';

let stops: (() => unknown)[] = [];
afterEach(async () => {
  for (const stop of stops.toReversed()) await stop();
  stops = [];
});

const LETTER = `Dear neighbours,

on Saturday the street belongs to us, from 3 to 7 pm. Who can lend a hand puts a note into our “letterbox”.

| Who | What |
| --- | --- |
| Ben | Benches |

If it rains, we meet in the school gym.`;

const letter = () => wordFile({ title: 'Letter', locale: 'en', text: LETTER });

const revisionsIn = (docx: Uint8Array) => {
  const revisions: ListedRevision[] = JSON.parse(CrdtEditor.fromDocx(docx).revisionListJson());
  return revisions.map(({ kind, author, text }) => `${kind} ${author}: ${text}`);
};

/** Ada has a letter. */
async function begin(model?: TestModel) {
  const running = await startTestService(model && { model: { address: model.address } });
  stops.push(running.stop);
  const { service } = running;
  const ada = await signIn(running);
  const fileOf = (bytes: Uint8Array) => {
    return { path: 'l.docx', sha256: keepContent(service, bytes), size: bytes.length };
  };
  const author = { kind: 'person', id: ada.accountId } as const;
  const { id } = makeArtifact(service, {
    ownerId: ada.accountId,
    kind: 'document',
    title: 'Letter',
    files: [fileOf(letter())],
    metadata: { primaryFile: 'l.docx' },
    author,
  });
  const address = `/v1/library-artifacts/${id}`;
  return {
    service,
    ada,
    id,
    address,
    write: (bytes: Uint8Array) => writeArtifactFiles(service, id, [fileOf(bytes)], author),
    async read() {
      const file = await ada.send('GET', `${address}/asset/l.docx`);
      return new Uint8Array(await file.arrayBuffer());
    },
    async comments() {
      const { comments } = (await ada.json('GET', `${address}/comments`)) as {
        comments: CommentRecord[];
      };
      return comments;
    },
  };
}

/** She calls her agent in its comments. */
async function call(words: string, model?: TestModel) {
  const { ada, address, read, comments } = await begin(model);
  await ada.json('POST', `${address}/comments`, {
    clientId: crypto.randomUUID(),
    body: `@Dovrane ${words}`,
    mentions: [{ kind: 'agent' }],
  });
  const answer = async () => (await comments()).find(({ parentId }) => parentId !== null);
  await vi.waitFor(async () => expect(await answer()).toBeDefined(), 20_000);
  const docx = await read();
  const document = CrdtEditor.fromDocx(docx);
  // As pages find them.
  const places = (await comments()).flatMap(({ anchor, body, author }) => {
    const span = anchor?.type === 'text' ? findQuote(document, anchor) : null;
    if (!span || anchor?.type !== 'text') return [];
    expect(document.paraIdOf(span.startBlock)).toBe(anchor.blockId);
    return [{ block: span.startBlock, quote: anchor.quote, body, by: author?.name }];
  });
  return {
    docx,
    places: places.toSorted((one, other) => one.block - other.block),
    answer: await answer(),
    versions: await ada.json('GET', `${address}/versions`),
  };
}

it('revises a document in whose comments it is called, and answers there', async () => {
  const { docx, places, answer, versions } = await call('Please look over this');
  expect(revisionsIn(docx)).toEqual([
    'del Dovrane (Ada): lend a hand',
    'ins Dovrane (Ada): help',
    'ins Dovrane (Ada):  Any questions? [Name and telephone number]',
  ]);
  expect(places).toMatchObject([
    { quote: 'on Saturday the street belongs to us, from 3 to 7 pm.', by: 'Agent for Ada' },
    { quote: 'If it rains, we meet in the school gym.', by: 'Agent for Ada' },
  ]);
  expect(answer?.body).toMatch(/^I’ve looked over the document/);
  expect(versions).toMatchObject([
    { by: { kind: 'agent' } },
    { by: { kind: 'person' }, pinReason: 'before_agent_run' },
  ]);
});

it('lets a model do the same, and tells it what could not be done', async () => {
  const model = await startTestModel((_, index) => {
    const [, artifact = '', comment = ''] =
      /Its id is ([\w-]+), and that of the thread of comments ([\w-]+)/.exec(
        JSON.stringify(model.requests[0]),
      ) ?? [];
    const edits = [
      {
        find: 'puts a note into our "letterbox".',
        replace: 'puts a note into our red “letterbox”.',
      },
      { find: 'Benches', replace: 'Chairs' },
    ];
    const comments = [
      { about: 'into our  “letterbox”', text: 'Which one?' },
      { about: 'the church', text: 'Open?' },
    ];
    const calls: Said[] = [
      { call: 'read_word_document', args: { artifact } },
      { call: 'revise_word_document', args: { artifact, edits, comments } },
      { call: 'answer_comment', args: { artifact, comment, text: 'It is red now.' } },
    ];
    return [calls[index] ?? 'Done.'];
  });
  stops.push(model.stop);
  const { docx, places, answer } = await call('Which letterbox?', model);
  expect(answer?.body).toBe('It is red now.');
  expect(revisionsIn(docx)).toEqual(['ins Dovrane (Ada): red ']);
  expect(places).toMatchObject([{ quote: 'into our red “letterbox”', body: 'Which one?' }]);
  const [, read, revised] = model.requests.map(({ messages }) => messages.at(-1)?.content);
  expect(read).toMatch(/^Letter\nDear neighbours,\n[^]*\nWho \| What\nBen \| Benches\n/m);
  expect(revised).toMatch(/In no paragraph of the text: “Benches”\n.*“the church”/);
});

it('marks only the words that differ, beside what others propose', () => {
  const propose = (docx: Uint8Array, writer: string, edits: [find: string, replace: string][]) =>
    proposeChanges(docx, {
      writer,
      date: '2027-01-01T10:00:00Z',
      edits: edits.map(([find, replace]) => ({ find, replace })),
    });
  const first = propose(letter(), 'Bo', [
    ['from 3 to 7 pm', 'from 3 to 8 pm, without cars'],
    ['3 to 7', 'all day'],
    ['the', 'a'],
  ]);
  expect(first.missed).toEqual(
    [
      expect.stringMatching(/^There \d times, .*“the”$/),
      expect.stringMatching(/another edit already: “3 to 7”$/),
    ].toReversed(),
  );
  const second = propose(first.bytes, 'Ada', [
    ['us, from 3 to 8 pm, without cars. Who', 'everybody 😀, from 3 to 9 pm, without cars. Who'],
  ]);
  expect(second.missed).toEqual([]);
  expect(revisionsIn(second.bytes)).toEqual([
    'del Ada: us',
    'ins Ada: everybody 😀',
    'del Bo: 7 pm',
    'del Ada: 8',
    'ins Bo: 8',
    'ins Ada: 9',
    'ins Bo:  pm, without cars',
  ]);
  const { document } = writeIn(second.bytes);
  document.resolveAllRevisions(true);
  expect(document.paragraphText(2)).toMatch(
    /belongs to everybody 😀, from 3 to 9 pm, without cars\. Who/,
  );
});

it('leaves out as a whole what is locked in part', () => {
  const locked = `<w:sdt><w:sdtPr><w:lock w:val="contentLocked"/></w:sdtPr><w:sdtContent>${run('locked')}</w:sdtContent></w:sdt>`;
  const equation = `<m:oMath xmlns:m="${MATH}"><m:r><m:t>x=2</m:t></m:r></m:oMath>`;
  const docx = documentOf(
    paragraph(run('one '), locked, run(' two')) + paragraph(equation) + paragraph(run('three')),
  );
  const edits = [
    { find: 'one locked two', replace: 'first locks second' },
    { find: 'x = 2', replace: 'x = 3' },
    { find: 'three', replace: 'third' },
  ];
  const { bytes, missed } = proposeChanges(docx, {
    edits,
    writer: 'Bo',
    date: '2027-01-01T10:00:00Z',
  });
  expect(missed.toSorted()).toEqual([
    'Nobody can write there: “one locked two”',
    'Nobody can write there: “x = 2”',
  ]);
  expect(revisionsIn(bytes)).toEqual(['del Bo: three', 'ins Bo: third']);
});

it('puts its proposals into what somebody has written meanwhile', async () => {
  const { service, ada, id, read, write, comments } = await begin();
  const { accountId } = ada;
  const acting: ActingCall = {
    service,
    run: { id: 'run', accountId, threadId: 'thread', locale: 'en', untrusted: false },
    stepId: 'step',
    stopped: new AbortController().signal,
    keep: () => true,
  };
  const revise = () => {
    const found = findMainFile(acting, id, wordFileOf);
    if (!found) throw new Error('The letter is gone');
    return reviseWord(acting, found, {
      edits: [{ find: 'school gym', replace: 'gym' }],
      comments: [{ about: 'If it rains', text: 'It will.' }],
      summary: '',
    });
  };
  const first = await revise();
  expect(first.isOvertaken?.()).toBe(false);
  write(wordFile({ title: 'Letter', locale: 'en', text: `Hello!\n\n${LETTER}` }));
  expect(first.isOvertaken?.()).toBe(true);
  (await revise()).store?.();
  const docx = await read();
  expect(CrdtEditor.fromDocx(docx).paragraphText(1)).toBe('Hello!');
  expect(revisionsIn(docx)).toEqual(['del Dovrane (Ada): school ']);
  expect(await comments()).toMatchObject([{ body: 'It will.', anchor: { quote: 'If it rains' } }]);
});
