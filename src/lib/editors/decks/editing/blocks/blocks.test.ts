import { updateBlock } from '@dovrane/engines/deck/edit/learning/blocks.ts';
import { removeRecord } from '@dovrane/engines/deck/edit/learning/records.ts';
import { blocksNow } from '@dovrane/engines/deck/edit/now/learningNow.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { openSample } from '@dovrane/engines/deck/edit/samples/openSample.ts';
import type { LearningRecord } from '@dovrane/engines/deck/read/learningLayer.ts';
import { MEMBERS } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import { CAPITAL, EVERY_KIND } from '@dovrane/engines/lessons/kinds/samples/everyKind.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { beforeAll, expect, test } from 'vitest';
import { CardController } from './cardController.svelte.ts';
import type { CardKind } from './cardKinds.ts';
import { newRow, newZone, type EditRecords } from './editRecords.ts';

beforeAll(startTogether);

/** A deck with a question, and the hands of somebody else who changes it too. */
function ask(kind: string, members: LearningRecord) {
  const { deck, keys } = openSample();
  const id = deck.addInteractive(`${keys()[0]}/2`, kind);
  const stored = (): LearningRecord => blocksNow(deck).find((one) => one['id'] === id) ?? {};
  const store = (change: LearningRecord) =>
    updateBlock(deck, id, stored(), { ...stored(), ...change });
  store(members);
  const editor = {
    core: deck,
    slideIndexOfUid: (key: string) => keys().indexOf(key),
    edit<Answer>(act: (core: OpenDeck, slide: number) => Answer) {
      deck.history.step();
      return act(deck, 0);
    },
  };
  const open = () => {
    const card = CardController.open(editor, id);
    if (!card) throw new Error('no card');
    return card;
  };
  return { deck, id, stored, store, open };
}

function editOf<Kind extends CardKind>({ edit }: CardController, kind: Kind): EditRecords[Kind] {
  const isOf = (one: { kind: CardKind }): one is EditRecords[Kind] => one.kind === kind;
  if (!isOf(edit)) throw new Error(`no ${kind}`);
  return edit;
}

test.each(
  Object.entries(EVERY_KIND).map(([kind, members]): [string, LearningRecord] => [kind, members]),
)('a card of %s that is saved as it was opened changes nothing', (kind, members) => {
  const { open, stored } = ask(kind, members);
  const before = stored();
  expect([open().save(), stored()]).toEqual([true, before]);
});

test('what is written on a card is stored as players read it, in one step', () => {
  const { deck, open, stored } = ask('hotText', {});
  const card = open();
  expect(card.faults).toEqual(['nothingAsked', 'noneRight']);
  const edit = editOf(card, 'hotText');
  edit.template = 'The {{~cat}} {{sleeps}} by the {{cat}}';
  expect([card.save(), card.faults]).toEqual([false, ['wordTwice']]);
  edit.template = 'The {{~cat}} {{sleeps}}';
  edit.points = 3;
  expect(card.save()).toBe(true);
  const written = { template: 'The {{cat}} {{sleeps}}', correctTokens: ['sleeps'], points: 3 };
  expect(stored()).toMatchObject(written);
  expect(editOf(open(), 'hotText').template).toBe('The {{~cat}} {{sleeps}}');
  deck.undo();
  expect(stored()).not.toHaveProperty('template');

  const blanks = ask('fillBlank', {});
  const second = blanks.open();
  editOf(second, 'fillBlank').template = '{{1}}';
  editOf(second, 'fillBlank').answers['1'] = {
    correct: 'colour; color;',
    caseSensitive: false,
    dropdown: false,
    options: '',
  };
  second.save();
  expect(blanks.stored()['blanks']).toMatchObject([{ id: '1', correct: ['colour', 'color'] }]);
});

test('what a colleague stores meanwhile comes in, except where one has written', () => {
  const { open, store, stored } = ask('mcq', CAPITAL);
  const card = open();
  const mine = editOf(card, 'mcq');
  mine.question = 'What is the capital of Peru?';
  const { of: option } = MEMBERS.mcq.options;
  mine.options.push({ ...newRow(option), text: 'Cusco' }, newRow(option));
  const [lima, quito] = [stored()['options']].flat();
  store({
    question: 'Their question',
    points: 5,
    options: [{ text: 'Arequipa' }, { ...Object(lima), feedback: 'Since 1535' }],
  });
  card.follow();
  const { question, points, options } = editOf(card, 'mcq');
  expect([question, points, options.map(({ text }) => text)]).toEqual([
    'What is the capital of Peru?',
    5,
    ['Arequipa', 'Lima', 'Cusco', ''],
  ]);
  expect([quito, card.save()]).toEqual([expect.objectContaining({ text: 'Quito' }), true]);
  expect(stored()).toMatchObject({
    points: 5,
    options: [{ text: 'Arequipa' }, { text: 'Lima', feedback: 'Since 1535' }, { text: 'Cusco' }],
  });
});

test('a card that was left brings back what was written, and one whose question is gone keeps it', () => {
  const { deck, id, open, store, stored } = ask('mcq', CAPITAL);
  const left = open();
  editOf(left, 'mcq').question = 'Which?';
  left.close();
  expect(stored()['question']).toBe(CAPITAL.question);
  store({ points: 4 });
  const again = open();
  expect([again.isRestored, again.edit]).toMatchObject([true, { question: 'Which?', points: 4 }]);

  removeRecord(deck, 'objects', id);
  again.follow();
  expect([again.isGone, again.save(), again.edit]).toMatchObject([
    true,
    false,
    { question: 'Which?' },
  ]);
});

test('places on a picture are stored as players read them, and a card says what it still lacks', () => {
  const { open, stored } = ask('imageHotspot', {});
  const card = open();
  expect([card.missing, card.save()]).toEqual([['question', 'imageSrc'], false]);
  const edit = editOf(card, 'imageHotspot');
  Object.assign(edit, { question: 'Where is the bee?', imageSrc: 'bee.png' });
  edit.zones.push({ ...newZone(), x: 10 }, { ...newZone(), x: 20, correct: true, feedback: 'Yes' });
  expect(card.save()).toBe(true);
  // What stands at one place of both lists goes away together.
  const again = open();
  editOf(again, 'imageHotspot').zones.shift();
  again.save();
  expect(stored()).toMatchObject({
    spots: [{ x: 20, y: 500, radius: 100 }],
    options: [{ correct: true, feedback: 'Yes' }],
  });
  expect([stored()['spots'], stored()['options']].map((list) => [list].flat())).toMatchObject([
    { length: 1 },
    { length: 1 },
  ]);
});

test('two people who write in one quiz keep the answers of both', () => {
  const { open, store, stored } = ask('quiz', { questions: [CAPITAL] });
  const card = open();
  const [mine] = editOf(card, 'quiz').questions;
  mine?.options.push({ ...newRow(MEMBERS.mcq.options.of), text: 'Cusco' });
  const [question] = [stored()['questions']].flat();
  const options = [CAPITAL.options[0], { text: 'Arequipa' }];
  store({ questions: [{ ...Object(question), options }, { question: 'And of Chile?' }] });
  card.follow();
  expect(editOf(card, 'quiz').questions).toMatchObject([
    { options: [{ text: 'Lima' }, { text: 'Cusco' }, { text: 'Arequipa' }] },
    { question: 'And of Chile?' },
  ]);
});

test('things without a name still belong to their groups when one before them is gone', () => {
  const { open, stored } = ask('dragDrop', {
    items: [{ text: 'cat' }, { text: 'wolf' }],
    categories: [
      { label: 'Pets', acceptIds: ['i1'] },
      { label: 'Others', acceptIds: ['i2'] },
    ],
  });
  const card = open();
  editOf(card, 'dragDrop').items.shift();
  expect(card.save()).toBe(true);
  expect(stored()['items']).toMatchObject([{ id: 'i2', text: 'wolf' }]);
});

test('an answer with a semicolon stands on a line of its own', () => {
  const { open, stored } = ask('fillBlank', {
    template: '{{1}}',
    blanks: [{ id: '1', correct: ['a; b'] }],
  });
  const card = open();
  const { answers } = editOf(card, 'fillBlank');
  const [answer] = Object.values(answers);
  expect(answer?.correct).toBe('a; b\n');
  Object.assign(answer ?? {}, { correct: 'a; b\nc' });
  card.save();
  expect(stored()['blanks']).toMatchObject([{ correct: ['a; b', 'c'] }]);
});
