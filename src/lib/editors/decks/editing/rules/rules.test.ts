import { beforeAll, expect, test } from 'vitest';
import { deleteSlide, addSlide } from '@dovrane/engines/deck/edit/slides/editSlides.ts';
import { CrdtPresentation } from '@dovrane/engines/deck/crdtPresentation.ts';
import { rulesNow } from '@dovrane/engines/deck/edit/learning/rules.ts';
import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { openSample } from '@dovrane/engines/deck/edit/samples/openSample.ts';
import { fromPptx } from '@dovrane/engines/deck/snapshot/deckReader.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { fetchTexts } from '@dovrane/ui/languages/lookup.ts';
import { editorTexts, editorTranslator } from '../texts/editorTexts.ts';
import { contentsOf } from './contents.ts';
import { decodeConditions, explainUneditableRule, openRule } from './decodeRule.ts';
import { encodeRule } from './encodeRule.ts';
import {
  ACTIONS,
  needsOf,
  newCondition,
  newRuleForm,
  TRIGGERS,
  type RuleCondition,
  type RuleForm,
} from './ruleForm.ts';
import { rowsOf } from './ruleLines.ts';
import { RulesController } from './rulesController.svelte.ts';
import { ruleTexts } from './texts/ruleTexts.ts';

const LANGUAGES = ['fr', 'en', 'de', 'it', 'es', 'pt'] as const;
beforeAll(async () => {
  startTogether();
  await Promise.all(
    LANGUAGES.flatMap((language) => [
      fetchTexts(language, editorTexts),
      fetchTexts(language, ruleTexts),
    ]),
  );
});
const t = editorTranslator('en');

/** A deck that asks something on its second slide, and whoever edits its rules. */
function ask(sample = openSample(), asked = '') {
  const { deck, keys } = sample;
  let id = asked;
  if (id === '') {
    id = deck.addInteractive(`${keys()[1]}/3`, 'mcq');
    const question = { question: 'Capital of Peru', options: [{ text: 'Lima', correct: true }] };
    deck.updateInteractive(id, '{}', JSON.stringify(question));
    deck.addVar('score', 'number', '0');
    deck.addVar('bag', 'list', '');
    deck.addChapter('ch1', 'Beds', '1,2,3', -1);
  }
  const editor = {
    core: deck,
    current: 1,
    edit<Answer>(act: (core: OpenDeck, slide: number) => Answer) {
      deck.history.step();
      return act(deck, 1);
    },
  };
  const contents = () => contentsOf(deck, 1, t);
  const lines = (language = 'en') =>
    rowsOf(rulesNow(deck), {
      contents: contentsOf(deck, 1, editorTranslator(language)),
      t: editorTranslator(language),
      locale: language,
    });
  return { ...sample, id, contents, lines, rules: new RulesController(editor, t) };
}

const row = (change: Partial<RuleCondition>) => ({ ...newCondition(), ...change });
const whole = { target: '', trigger: 'correct' };

test.each<[string, Partial<RuleForm>]>([
  ['variables', { action: 'mul', varSel: 'score', value: '2' }],
  ['slides', { action: 'goto', value: '3' }],
  ['chapters', { action: 'goToChapter', chapter: 'ch1' }],
  ['a chapter that ends', { trigger: 'chapterComplete', target: 'ch1', action: 'nextSlide' }],
  ['flashes', { action: 'flash', arg: 'q', flashColor: '#00ff00', flashDur: '900' }],
  ['shakes', { action: 'shake', arg: 'q', shakeIntensity: 'hard' }],
  ['bursts', { action: 'burst', burstColor: '#123456', burstCount: '9' }],
  ['sounds', { action: 'sound', arg: 'horn.mp3' }],
  ['addresses', { action: 'openUrl', value: 'https://example.org', newTab: false }],
  ['what is done to a block', { action: 'completed', arg: 'q' }],
  [
    'all conditions',
    {
      action: 'nextSlide',
      condOn: true,
      condMode: 'any',
      conds: [
        row({ var: 'bag', len: true, cmp: 'lt', value: '3' }),
        row({ kind: 'chapterCompleted', chapter: 'ch1', not: true }),
        row({ kind: 'chapterScore', chapter: 'ch1', value: '50' }),
        row({ kind: 'anyChapterCompleted', value: 'ch1,ch2' }),
        row({ kind: 'slideVisited', slide: '4' }),
      ],
    },
  ],
])('%s come back from the deck as they were chosen', (_, chosen) => {
  const { deck, contents, id } = ask();
  const arg = chosen.arg === 'q' ? id : (chosen.arg ?? '');
  const form = { ...newRuleForm(), ...whole, value: '1', ...chosen, arg };
  const packed = encodeRule(form, needsOf(ACTIONS, form.action), contents());
  if (!packed) expect.unreachable();
  const { target, trigger, action, value, cond } = packed;
  deck.addEventAction(target, trigger, action, packed.arg, value, cond);
  const [stored = {}] = rulesNow(deck);
  expect(explainUneditableRule(stored, t, TRIGGERS)).toBe('');
  const again = openRule(stored);
  expect(again).toMatchObject({ ...chosen, ...(chosen.arg && { arg }) });
  expect(encodeRule(again, needsOf(ACTIONS, again.action), contents())).toEqual(packed);
});

test.each<[Partial<RuleForm>, string]>([
  [{ condOn: false, conds: [row({ value: '3' })] }, ''],
  [{ condMode: 'any', conds: [row({ value: '3' }), row({})] }, 'score\u001Fge\u001F3'],
  [{ conds: [row({ kind: 'chapterVisited', chapter: 'gone' })] }, ''],
  [{ conds: [row({ kind: 'slideVisited', slide: '0' }), row({ kind: 'chapterScore' })] }, ''],
  [{ conds: [row({ value: '\u001E4\u001C', not: true })] }, '!score\u001Fge\u001F4'],
])('of the conditions %o, "%s" is written', (chosen, cond) => {
  const form = { ...newRuleForm(), condOn: true, ...chosen };
  expect(encodeRule(form, 'var', ask().contents())?.cond).toBe(cond);
});

test.each<[object, string]>([
  [{ timed: { kind: 'after' }, actions: [] }, 'clock'],
  [{ actions: [{ kind: 'nextSlide' }, { kind: 'nextSlide' }] }, 'several'],
  [{ actions: [{ kind: 'setVar', op: 'pow' }] }, 'setVar pow'],
  [{ actions: [{ kind: 'varsToggle' }] }, 'varsToggle'],
  [{ trigger: 'sneeze', actions: [{ kind: 'hide' }] }, 'sneeze'],
  [{ conditions: [{ kind: 'not', of: { kind: 'all', of: [] } }] }, 'complex'],
  [{ conditions: [{ kind: 'not', of: { kind: 'var', name: 'x' } }] }, ''],
])('%o is left to agents: "%s"', (rule, why) => {
  const whole = { trigger: 'click', actions: [{ kind: 'nextSlide' }], ...rule };
  const told = explainUneditableRule(whole, t, TRIGGERS);
  expect(why === '' ? told : told.includes(why)).toBe(why === '' ? '' : true);
});

test('a rule follows its slide, also into the file and back, and leads nowhere once that is gone', () => {
  const { deck, keys, lines } = ask();
  deck.addEventAction('', 'correct', 'goto', '', '3', '@slideVisited\u001F4');
  const target = keys()[3] ?? '';
  const told = () => lines().map(({ line, only }) => `${line} / ${only}`);
  const says = (n: number) => [
    `When any question is answered right: go to slide ${n} / Only if slide ${n} was seen`,
  ];
  expect(told()).toEqual(says(4));
  addSlide(deck, keys()[0] ?? '', 'std-obj');
  expect(told()).toEqual(says(5));

  const file = deck.toPptx('en');
  const [played] = JSON.parse(fromPptx(file).elearningEventsFullJson());
  expect(played).toMatchObject({ actions: [{ index: 4 }], conditions: [{ index: 5 }] });
  const again = openSample(CrdtPresentation.fromPptx(file));
  addSlide(again.deck, again.keys()[0] ?? '', 'std-obj');
  expect(rulesNow(again.deck)).toMatchObject([{ actions: [{ index: 5 }] }]);

  deleteSlide(deck, target);
  expect(told()[0]).toContain('go to a slide that was deleted');
  deck.undo();
});

test('two people edit one rule while slides come: each keeps what they chose, and it stays in its place', () => {
  const ada = ask();
  for (const value of ['2', '3']) ada.deck.addSimpleEvent(ada.id, 'correct', 'goto', '', value);
  const bo = ask(openSample(CrdtPresentation.fromPptx(ada.deck.toPptx('en'))), ada.id);
  const [first = {}] = rulesNow(bo.deck);
  const id = String(first['id']);
  const [one, other] = [openSample(CrdtPresentation.fromPptx(bo.deck.source)), bo];
  const cy = ask(one, ada.id);
  other.rules.open(id);
  cy.rules.open(id);
  cy.rules.draft.trigger = 'incorrect';
  addSlide(cy.deck, cy.keys()[0] ?? '', 'std-obj');
  expect(cy.rules.save()).toBe(true);

  other.rules.draft.condOn = true;
  Object.assign(other.rules.draft.conds[0] ?? {}, { var: 'score', value: '5' });
  for (const piece of [cy.deck.document.loro.export({ mode: 'update' })])
    other.deck.document.add(piece);
  other.rules.follow();
  expect(other.rules.draft).toMatchObject({ trigger: 'incorrect', value: '4', condOn: true });
  expect(other.rules.save()).toBe(true);
  expect(rulesNow(other.deck)).toMatchObject([
    { id, trigger: 'incorrect', actions: [{ index: 3 }], conditions: [{ name: 'score' }] },
    { actions: [{ index: 4 }] },
  ]);

  other.rules.open(id);
  other.rules.draft.trigger = 'click';
  other.deck.removeEvent(id);
  other.rules.follow();
  expect([other.rules.isGone, other.rules.save()]).toEqual([true, true]);
  expect(rulesNow(other.deck)).toMatchObject([{}, { trigger: 'click' }]);
});

test('a new rule begins with the question, and one that would do nothing is not saved', () => {
  const { rules, deck, id, keys } = ask();
  const carousel = deck.addInteractive(`${keys()[1]}/2`, 'carousel');
  rules.open('', id);
  expect(rules.draft).toMatchObject({ target: id, trigger: 'correct' });
  const refuses = (wrong: Partial<RuleForm>) => {
    const before = { ...rules.draft };
    Object.assign(rules.draft, wrong);
    const isSaved = rules.save();
    Object.assign(rules.draft, before);
    return !isSaved;
  };
  expect(refuses({ target: carousel })).toBe(true);
  expect(refuses({ target: 'gone' })).toBe(true);
  expect(refuses({ action: 'goto', value: '9' })).toBe(true);
  expect(refuses({ action: 'hide', arg: '' })).toBe(true);
  expect(refuses({ action: 'add', value: 'some' })).toBe(true);
  expect(refuses({ action: 'openUrl', value: 'javascript:alert(1)' })).toBe(true);
  expect(refuses({ condOn: true, conds: [row({ var: 'lost', value: '1' })] })).toBe(true);
  expect(rulesNow(deck)).toEqual([]);

  rules.draft.action = 'prevSlide';
  rules.close();
  rules.open('');
  expect([rules.isRestored, rules.draft.action]).toEqual([true, 'prevSlide']);
  expect([rules.save(), rulesNow(deck).length, rules.editing]).toEqual([true, 1, undefined]);
});

test('a rule can wait until one slide opens, and goes with it', () => {
  const { deck, rules, lines, id, keys } = ask();
  const [first = '', slide = ''] = keys();
  deck.removeInteractive(id);
  rules.open('');
  expect(rules.draft).toMatchObject({ target: slide, trigger: 'slideEnter' });
  expect(rules.save()).toBe(false);
  Object.assign(rules.draft, { action: 'goto', value: '4' });
  expect(rules.save()).toBe(true);
  expect(lines()).toMatchObject([{ line: 'When slide 2 is opened: go to slide 4', gone: false }]);
  rules.open(String(rulesNow(deck)[0]?.['id']));
  expect(rules.draft).toMatchObject({ target: slide, trigger: 'slideEnter', value: '4' });
  addSlide(deck, first, 'std-obj');
  expect(lines()).toEqual([]);
  deleteSlide(deck, slide);
  expect(lines()).toMatchObject([{ gone: true }]);
});

test('the pane says what rules do, in each language', () => {
  const { deck, id, lines, keys } = ask();
  deck.addSimpleEvent(id, 'correct', 'goto', '', '3');
  deck.addSimpleEvent(`${keys()[2]}/2`, 'click', 'nextSlide', '', '');
  deck.addSimpleEvent('lost', 'click', 'hide', id, '');
  deck.addTimedEvent('', 'every', 1500, 0, 'add', 'score', '1');
  deck.addVarCrossesEvent('', 'score', 'ge', 10, 'goToChapter', '', 'ch1');
  const [first, ...rest] = lines();
  expect(first).toMatchObject({
    line: 'When “Capital of Peru” is answered right: go to slide 4',
    targetId: id,
    gone: false,
  });
  expect(rest).toMatchObject([
    { gone: true, targetId: '' },
    { line: 'Every 1.5 s: add 1 to score', why: 'it follows the clock' },
    { line: 'As soon as the condition is met: go to “Beds”', only: 'Only if score ≥ 10' },
  ]);
  const said = LANGUAGES.map((language) => lines(language)[0]?.line ?? '');
  expect(new Set(said).size).toBe(LANGUAGES.length);
  for (const line of said) expect(line).toMatch(/^[A-Z].*Capital of Peru.*: .*4/);
});

test('conditions of one group have its mode, and none at all are off', () => {
  const one = { kind: 'slideVisited', index: 2 };
  expect(decodeConditions([{ kind: 'any', of: [one, one] }])).toMatchObject({
    mode: 'any',
    on: true,
  });
  expect(decodeConditions([{ kind: 'any', of: [] }])).toBeNull();
  expect(decodeConditions(undefined)).toMatchObject({ mode: 'all', on: false, rows: [{}] });
});
