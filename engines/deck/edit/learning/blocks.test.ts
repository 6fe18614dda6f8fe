import { beforeAll, expect, test } from 'vitest';
import { blockText } from '../../../lessons/blocks/blockText.ts';
import { isKind } from '../../../lessons/kinds/blockKinds.ts';
import { EVERY_KIND } from '../../../lessons/kinds/samples/everyKind.ts';
import { startTogether } from '../../../together/loroInNode.ts';
import { readDeck } from '../../read/readDeck.ts';
import { fromPptx } from '../../snapshot/deckReader.ts';
import { deckSnapshotOf } from '../../snapshot/deckSnapshotOf.ts';
import { CrdtPresentation } from '../../crdtPresentation.ts';
import { pasteSlideOf, shapesAsDeck, slideAsDeck, pasteShapesOf } from '../across/betweenDecks.ts';
import { OpenDeck } from '../openDeck.ts';
import { openSample } from '../samples/openSample.ts';
import { blocksNow, recordsOf } from '../now/learningNow.ts';
import { askInBox } from '../slides/askOnSlide.ts';
import { addSlide, deleteSlide, duplicateSlide } from '../slides/editSlides.ts';

beforeAll(startTogether);

type Sample = ReturnType<typeof openSample<CrdtPresentation>>;
type Record = { [member: string]: unknown };
type Quiz = { id: string; title?: string; questions: { [member: string]: unknown }[] };

function join(...decks: Sample[]) {
  const pieces = decks.map(({ deck }) => deck.document.loro.export({ mode: 'update' }));
  for (const { deck } of decks) for (const piece of pieces) deck.document.add(piece);
}

const blockIn = ({ deck }: Sample): Quiz => JSON.parse(deck.elearningObjectsJson())[0];
const questionsOf = (one: Sample) => blockIn(one).questions.map(({ question }) => question);

/** Somebody opens the block, changes it and stores it. */
function change(one: Sample, write: (quiz: Quiz) => void, opened = blockIn(one)) {
  const saved = structuredClone(opened);
  write(saved);
  return one.deck.updateInteractive(opened.id, JSON.stringify(opened), JSON.stringify(saved));
}

/** A deck whose file has a quiz with questions. */
function withQuiz(...questions: string[]): Uint8Array {
  const { deck, keys } = openSample();
  deck.addInteractive(`${keys()[1]}/2`, 'quiz');
  change(openSample(deck), (quiz) => {
    quiz.questions = questions.map((question) => ({ question }));
  });
  return deck.toPptx('en');
}

test('two people who change one quiz keep what each of them did', () => {
  const file = withQuiz('A', 'B', 'C');
  const [ada, bo] = [file, file].map((bytes) => openSample(CrdtPresentation.fromPptx(bytes)));
  if (!ada || !bo) throw new Error('no decks');
  const opened = blockIn(bo);
  change(ada, ({ questions }) => {
    questions.push({ question: 'Ada’s' });
    questions.unshift(...questions.splice(2, 1));
  });
  change(
    bo,
    (quiz) => {
      quiz.title = 'Test';
      quiz.questions.push({ question: 'Bo’s' });
      quiz.questions.splice(1, 1);
    },
    opened,
  );
  join(ada, bo);
  expect(questionsOf(ada)).toEqual(questionsOf(bo));
  expect(questionsOf(ada).toSorted()).toEqual(['A', 'Ada’s', 'Bo’s', 'C']);
  expect(questionsOf(ada).slice(0, 2)).toEqual(['C', 'A']);
  expect(blockIn(ada).title).toBe('Test');
  ada.deck.undo();
  expect(questionsOf(ada).toSorted()).toEqual(['A', 'Bo’s', 'C']);
  expect(change(ada, () => {})).toBe(false);
});

test('what a box asks goes with it, and comes back with it', () => {
  const sample = openSample(CrdtPresentation.fromPptx(withQuiz('A')));
  const { deck, scene } = sample;
  const box = scene(1).shapes.findIndex(({ id }) => id === 2);
  deck.history.step();
  expect([deck.deleteShape(1, box), blocksNow(deck)]).toEqual([true, []]);
  deck.undo();
  expect([questionsOf(sample), scene(1).shapes[box]?.id]).toEqual([['A'], 2]);
});

const ask = (deck: OpenDeck, one: CrdtPresentation, link: string, members: Record = {}) => {
  const id = one.addInteractive(link, 'mcq');
  one.updateInteractive(
    id,
    '{}',
    JSON.stringify({ question: 'Why?', options: [{ text: 'So' }], ...members }),
  );
  one.addVar('score', 'number', '2');
  one.addSimpleEvent(id, 'correct', 'setVar', 'score', '3');
  one.addSimpleEvent(id, 'incorrect', 'hide', id, '');
  return id;
};

/** Each question, and what the rules that wait for it do to it. */
const asked = (deck: OpenDeck) =>
  blocksNow(deck).map(({ id, link, question }) => {
    const own = recordsOf(deck, 'events').filter(({ target }) => target === id);
    return {
      link,
      question,
      rules: own.length,
      hides: JSON.stringify(own).split(`"${id}"`).length - 1,
    };
  });

test('a copied shape or slide asks what the first one asks, also in another deck', () => {
  const { deck, keys, scene } = openSample();
  const [, key = ''] = keys();
  const shape = scene(1).shapes[1]?.id;
  ask(deck, deck, `${key}/${shape}`);
  const copy = duplicateSlide(deck, key);
  deck.pasteShapeAcross(1, 1, 0);
  const pasted = scene(0).shapes.at(-1)?.id;
  const all = { question: 'Why?', rules: 2, hides: 3 };
  expect(asked(deck)).toEqual([
    { ...all, link: `${key}/${shape}` },
    { ...all, link: `${copy}/${shape}` },
    { ...all, link: `${keys()[0]}/${pasted}` },
  ]);

  const other = openSample();
  const onSlide = new OpenDeck(slideAsDeck(deck, copy));
  const made = pasteSlideOf(onSlide, other.deck, other.keys()[0] ?? '');
  const shapes = new OpenDeck(shapesAsDeck(deck, 1, [1]));
  pasteShapesOf(shapes, other.deck, made);
  expect(asked(other.deck)).toEqual([
    { ...all, link: `${made}/${shape}` },
    { ...all, link: expect.stringMatching(`^${made}/`) },
  ]);
  expect(recordsOf(other.deck, 'vars')).toMatchObject([{ name: 'score', initial: '2' }]);
  for (const one of [onSlide, shapes]) one.free();
});

test('pictures that only a question names come along into files and other decks', () => {
  const { deck, keys } = openSample();
  const [, key = ''] = keys();
  const picture = new Uint8Array([1, 2, 3]);
  deck.outside.set('current/media/bee.png', picture);
  const id = deck.addInteractive(`${key}/2`, 'sorting');
  const web = 'https://bees.example/hive.png';
  const items = [{ image: 'current/media/bee.png' }, { image: web }];
  deck.updateInteractive(id, '{}', JSON.stringify({ items }));

  const shownIn = (file: Uint8Array) => {
    const { media, learning } = readDeck(file);
    const [block] = Object.values(learning['objects'] ?? {});
    const [own, other] = Object(block).items;
    return [media.get(own.image), other.image];
  };
  const file = deck.toPptx('en');
  expect(shownIn(file)).toEqual([picture, web]);

  // A file that was opened, of which the slide goes on, and then a shape of it.
  const opened = new OpenDeck(file);
  const carried = new OpenDeck(slideAsDeck(opened, key));
  const second = openSample();
  const made = pasteSlideOf(carried, second.deck, second.keys()[0] ?? '');
  expect(shownIn(second.deck.toPptx('en'))).toEqual([picture, web]);
  const at = second.keys().indexOf(made);
  const shape = second.scene(at).shapes.findIndex((one) => one.id === 2);
  const alone = new OpenDeck(shapesAsDeck(second.deck, at, [shape]));
  const third = openSample();
  pasteShapesOf(alone, third.deck, third.keys()[0] ?? '');
  expect(shownIn(third.deck.toPptx('en'))).toEqual([picture, web]);
  for (const one of [opened, carried, alone]) one.free();
});

test('questions on a slide that was made here are there in the file, and those of a deleted one are not', () => {
  const { deck, keys } = openSample();
  const made = addSlide(deck, keys()[0] ?? '', 'std-obj');
  ask(deck, deck, `${made}/2`);
  deck.addSimpleEvent(`${made}/2`, 'click', 'goToSlideId', made, '');
  const played = () => deckSnapshotOf(fromPptx(deck.toPptx('en')));
  const { slides, vars, events } = played();
  expect(slides.map(({ blocks }) => blocks.map(({ question }) => question))).toEqual([
    [],
    ['Why?'],
    [],
    [],
    [],
  ]);
  const uid = made.slice(1);
  expect(events).toMatchObject([{}, {}, { target: `${uid}/2`, actions: [{ id: uid }] }]);
  expect(vars).toHaveLength(1);
  deck.checkpoint();
  deleteSlide(deck, made);
  expect(played()).toMatchObject({ events: [], vars: [{ name: 'score' }] });
  expect(new TextDecoder().decode(deck.toPptx('en'))).not.toContain('Why?');
  deck.undo();
  expect(played().slides[1]?.blocks).toHaveLength(1);
});

test('every kind comes back from the file, whose boxes say it to readers of text', () => {
  const { deck, keys } = openSample();
  const made = addSlide(deck, keys()[0] ?? '', 'std-obj');
  const slide = keys().indexOf(made);
  for (const [kind, members] of Object.entries(EVERY_KIND)) {
    if (isKind(kind)) askInBox(deck, slide, kind, members);
  }
  const again = openSample(CrdtPresentation.fromPptx(deck.toPptx('en')));
  const blocks = blocksNow(again.deck);
  expect(blocks.map(({ kind }) => kind)).toEqual(Object.keys(EVERY_KIND));
  const said = again.texts(slide).join('\n').replaceAll('*', '');
  for (const block of blocks) expect(said).toContain(blockText(block).join('\n'));
  expect(said).toContain('Capital of Peru?');
});

test('true and false are said in the language of whoever opens the deck', () => {
  const { deck, keys, texts } = openSample();
  deck.nameOf = (kind) => ({ true: 'Wahr', false: 'Falsch' })[kind];
  const id = deck.addInteractive(`${keys()[1]}/2`, 'trueFalse');
  deck.updateTrueFalse(id, 'Lima liegt am Meer', 1, '', '', 1);
  expect(texts(1)).toContain('*Lima liegt am Meer*\n•  Wahr\n•  Falsch');
});

test('the box of a question says what is asked, on the slide and in the file, and nobody writes in it', () => {
  const { deck, keys, scene, texts } = openSample();
  const shape = scene(1).shapes[1]?.id;
  expect(texts(1)[1]).toContain('beds');
  const told: ReadonlySet<string>[] = [];
  deck.onChange((changed) => told.push(changed));
  const id = deck.addInteractive(`${keys()[1]}/${shape}`, 'mcq');
  const options = [{ text: 'Two & a half', correct: 1 }, { text: 'Three' }];
  deck.updateInteractive(id, '{}', JSON.stringify({ question: 'How many?', options }));
  expect(told.at(-1)).toContain(keys()[1]);
  const said = '*How many?*\n•  Two & a half\n•  Three';
  expect(texts(1)[1]).toBe(said);
  const run = scene(1)
    .shapes.slice(0, 1)
    .flatMap(({ paras = [] }) => paras.flat()).length;
  expect(deck.insertText(1, run, 0, 'By hand: ')).toBe(false);

  const file = deck.toPptx('en');
  expect(readDeck(file).slides[1]?.scene.shapes[1]?.paras?.map(([one]) => one?.t)).toEqual(
    said.replaceAll('*', '').split('\n'),
  );
  const again = openSample(CrdtPresentation.fromPptx(file));
  expect(again.texts(1)[1]).toBe(said);
  const opened = again.deck.elearningObjectsJson();
  again.deck.updateInteractive(
    id,
    opened.slice(1, -1),
    JSON.stringify({ ...JSON.parse(opened)[0], question: 'Beds?' }),
  );
  expect(readDeck(again.deck.toPptx('en')).slides[1]?.scene.shapes[1]?.paras?.[0]?.[0]?.t).toBe(
    'Beds?',
  );
});
