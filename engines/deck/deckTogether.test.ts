import { beforeAll, expect, test } from 'vitest';
import { OfficePackage } from '../office/officePackage.ts';
import { openPassage } from '../together/runs.ts';
import { startTogether } from '../together/loroInNode.ts';
import { chance } from '../together/samples/chance.ts';
import { CrdtPresentation } from './crdtPresentation.ts';
import { revisionsNow } from './edit/review/revisionsNow.ts';
import { branchOf, forAudience } from './edit/save/storeDeck.ts';
import { addSlide } from './edit/slides/editSlides.ts';
import { insertText } from './edit/text/editText.ts';
import { openSample } from './edit/samples/openSample.ts';
import { cutPieces } from './edit/together/updates.ts';

beforeAll(startTogether);

function join(...samples: { deck: CrdtPresentation }[]): void {
  for (const { deck: from } of samples) {
    for (const { deck: to } of samples) {
      if (from === to) continue;
      to.importUpdates(...cutPieces(from.exportUpdatePieces(to.oplogVvBytes())));
    }
  }
}

test('two people in one text box, and a slide that goes and comes back, lose nothing', () => {
  const [ada, bo] = [openSample(), openSample()];
  ada.deck.insertText(1, ada.runOf(1, 'A path'), 0, 'Maybe a');
  bo.deck.deleteText(1, bo.runOf(1, 'A path'), 0, 1);
  bo.deck.insertText(1, bo.runOf(1, ' path'), 5, ' of bark');
  const [, beds = ''] = ada.keys();
  ada.deck.checkpoint();
  ada.deck.deleteSlideByKey(beds);
  join(ada, bo);
  expect([ada.deck.slideCount(), bo.deck.slideCount()]).toEqual([3, 3]);
  ada.deck.undo();
  join(ada, bo);
  expect(bo.texts(1)).toContain('Two *wide* beds\nMaybe a path of bark');
  expect(ada.texts(1)).toEqual(bo.texts(1));
  expect(ada.deck.importUpdates(bo.deck.exportUpdatesFrom(new Uint8Array([0])))).toBe('unchanged');
});

test('whatever three people do while pieces come late, all end with the same', () => {
  for (let seed = 0; seed < 8; seed += 1) {
    const { below, pick } = chance(seed);
    const people = [openSample(), openSample(), openSample()];
    for (let move = 0; move < 60; move += 1) {
      const { deck, keys, scene } = pick(people);
      const slide = below(deck.slideCount());
      const { shapes } = scene(slide);
      const [shape, other] = [below(shapes.length), below(shapes.length)];
      const run = below(shapes.flatMap(({ paras = [] }) => paras.flat()).length);
      const key = pick(keys());
      const does = [
        () => deck.insertText(slide, run, below(3), pick(['é', '😀x'])),
        () => deck.deleteText(slide, run, 0, below(4)),
        () => deck.splitParagraph(slide, run, below(4)),
        () => deck.mergeParagraph(slide, run),
        () => deck.trackInsert(slide, run, below(3), 'ü'),
        () => deck.trackDelete(slide, run, 0, 2),
        () => deck.resolveAllRevisions(below(2) === 0),
        () => deck.setShapeXfrm(slide, shape, [below(999), below(999), 500, 500, 0]),
        () => deck.groupShapes(slide, [shape, other]),
        () => deck.ungroupShapes(slide, [shape]),
        () => deck.deleteShape(slide, shape),
        () => deck.tableInsertRow(slide, shape, true),
        () => deck.tableDeleteColumn(slide, shape),
        () => deck.duplicateSlideByKey(key),
        () => deck.moveSlide(key, pick(['', ...keys()])),
        () => deck.deleteSlideByKey(key),
        () => deck.undo(),
        () => deck.checkpoint(),
        () => join(...people),
      ];
      pick(does)();
    }
    join(...people);
    join(...people);
    const [one, ...others] = people.map(({ deck, scene, keys }) => [
      keys().map((_, slide) => scene(slide)),
      deck.revisionsJson(),
    ]);
    for (const theirs of others) expect(theirs).toEqual(one);
  }
});

test('a caret stays with its letter while others write before it', () => {
  const [ada, bo] = [openSample(), openSample()];
  const anchor = ada.deck.cursorAnchor(1, ada.runOf(1, 'wide'), 2) ?? new Uint8Array();
  bo.deck.insertText(1, bo.runOf(1, 'wide'), 0, 'very ');
  join(ada, bo);
  const run = ada.runOf(1, 'very wide');
  expect(ada.deck.cursorResolve(1, anchor)).toBe(JSON.stringify({ run, char: 7 }));
  bo.deck.deleteText(1, run, 5, 4);
  join(ada, bo);
  expect(ada.deck.cursorResolve(1, anchor)).toBe('');
});

test('tracked letters are text until somebody decides, and each decision counts for its own', () => {
  const { deck, texts, runOf } = openSample();
  deck.setAuthor('Ada', 'a1', '');
  const path = runOf(1, 'A path');
  const inserted = deck.trackInsert(1, path, 6, '!');
  deck.insertText(1, path, 7, '?');
  deck.revExtend(inserted, '?');
  const deleted = deck.trackDelete(1, path, 2, 3);
  deck.revUpdate(deleted, 1, path, 1, ' p');
  const revisions = JSON.parse(deck.revisionsJson());
  expect(revisions).toMatchObject([
    { id: deleted, kind: 'delete', text: ' p', author: 'Ada', pieces: [{ start: 1, len: 2 }] },
    { id: inserted, kind: 'insert', text: '!?', slide: 1 },
  ]);
  deck.checkpoint();
  deck.acceptAll();
  expect(texts(1)).toContain('Two *wide* beds\nAath!?');
  // However they came, letters that look alike are one piece in the file.
  const slide = new OfficePackage(deck.toPptx('en')).bytes('ppt/slides/slide2.xml');
  expect(new TextDecoder().decode(slide)).toContain('<a:t>Aath!?</a:t>');
  deck.undo();
  for (const { id } of revisions) deck.resolveRevision(id, false);
  expect(texts(1)).toContain('Two *wide* beds\nA path');
  expect(deck.revisionsJson()).toBe('[]');
});

test('what is itself only proposed goes at once, and paragraphs wait for the same decision as their text', () => {
  const { deck, texts, runOf } = openSample();
  const path = runOf(1, 'A path');
  const added = deck.trackInsert(1, path, 6, 'waysides');
  deck.trackSplit(1, path, 10, added);
  expect(deck.trackDelete(1, path, 6, 8)).toBe('');
  expect(texts(1)).toContain('Two *wide* beds\nA pathys\nides');

  const [ada, bo] = ['Ada', 'Bo'].map((name) => {
    deck.setAuthor(name, '', '');
    return deck.trackDelete(1, runOf(1, ' beds'), 1, name === 'Ada' ? 3 : 5);
  });
  expect(deck.trackMerge(1, runOf(1, 'A pathys'), bo)).toBe(bo);
  expect(JSON.parse(deck.revisionsJson())).toMatchObject([
    { id: ada, author: 'Ada', text: 'be' },
    { id: bo, author: 'Bo', text: 'ds' },
    { id: added, text: 'ysides' },
  ]);
  using shown = forAudience(deck);
  expect(openSample(shown).texts(1)).toContain('Two *wide* A pathys\nides');
  expect(revisionsNow(shown)).toEqual([]);
  deck.resolveAllRevisions(false);
  expect(texts(1)).toContain('Two *wide* beds\nA path');
});

test('a revision that somebody goes on with while another one decides leaves plain letters', () => {
  const [ada, bo] = [openSample(), openSample()];
  const path = ada.runOf(1, 'A path');
  const id = ada.deck.trackDelete(1, path, 0, 2);
  join(ada, bo);
  ada.deck.trackDelete(1, path, 2, 4, id);
  bo.deck.resolveRevision(id, true);
  join(ada, bo);
  expect([ada.deck.revisionsJson(), bo.texts(1)[1]]).toEqual(['[]', 'Two *wide* beds\npath']);
  expect(ada.deck.trackDelete(1, ada.runOf(1, 'path'), 0, 1)).not.toBe('');
  expect(JSON.parse(ada.deck.revisionsJson())).toMatchObject([{ text: 'p' }]);
});

test('what an agent did is taken back as a whole, while what people did since stays', () => {
  const ada = openSample();
  const own = openPassage(ada.deck.document, { key: 'run', by: 'Agent', at: '2027-01-01' });
  const agent = openSample(branchOf(ada.deck, own));
  insertText(agent.deck, 1, agent.runOf(1, 'A path'), 6, ' of stones');
  const [first = ''] = agent.keys();
  addSlide(agent.deck, first, 'std-blank');
  expect(ada.deck.slideCount()).toBe(5);
  ada.deck.insertText(2, ada.runOf(2, 'A path of stones'), 0, 'Maybe a');
  expect(ada.deck.revertAgentRun('run')).toBe(true);
  expect(ada.texts(1)).toContain('Two *wide* beds\nMaybe aA path');
  expect(ada.deck.agentRuns()).toMatchObject([{ key: 'run', by: 'Agent', undone: true }]);
  expect(ada.deck.restoreAgentRun('run')).toBe(true);
  expect(ada.texts(2)).toContain('Two *wide* beds\nMaybe aA path of stones');
});

test('remarks and the learning layer go out in a file and come back once', () => {
  const { deck, keys } = openSample();
  deck.setAuthor('Ada', '', '');
  const remark = deck.addComment(1, 0, 0, '2027-01-01T10:00:00Z', 'Wider?', '[]');
  deck.setAuthor('Bo', '', '');
  deck.addReply(remark, '2027-01-02T10:00:00Z', 'Yes & soon', '[]');
  deck.setCommentResolved(remark, true);
  const object = deck.addInteractive(`${keys()[1]}/2`, 'mcq');
  deck.addVar('score', 'number', '0');
  deck.addChatMessage('user', 'Ada', 'Between us');
  deck.undo();
  expect(JSON.parse(deck.chatJson())).toHaveLength(1);
  deck.redo();
  const again = openSample(CrdtPresentation.fromPptx(deck.toPptx('en')));
  expect(again.deck.chatJson()).toBe('[]');
  const remarks = () => JSON.parse(again.deck.reviewJson()).comments;
  expect(remarks()).toMatchObject([
    { id: remark, slide: 1, author: 'Ada', text: 'Wider?', resolved: true },
  ]);
  expect(remarks()[0].replies).toMatchObject([{ author: 'Bo', text: 'Yes & soon' }]);
  expect(JSON.parse(again.deck.elearningObjectsJson())).toMatchObject([
    { id: object, kind: 'mcq' },
  ]);
  again.deck.removeInteractive(object);
  again.deck.addReply(remark, '2027-01-03T10:00:00Z', 'Done', '[]');
  const last = openSample(CrdtPresentation.fromPptx(again.deck.toPptx('en')));
  expect(last.deck.elearningObjectsJson()).toBe('[]');
  expect(JSON.parse(last.deck.elearningVarsJson())).toMatchObject([{ name: 'score' }]);
  expect(JSON.parse(last.deck.reviewJson()).comments[0].replies).toHaveLength(2);
});
