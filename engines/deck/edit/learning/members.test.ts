import { beforeAll, expect, test } from 'vitest';
import type { InteractiveKind } from '../../../lessons/kinds/blockKinds.ts';
import { startTogether } from '../../../together/loroInNode.ts';
import type { CrdtPresentation } from '../../crdtPresentation.ts';
import type { LearningRecord } from '../../read/learningLayer.ts';
import { askInBox } from '../slides/askOnSlide.ts';
import { openSample } from '../samples/openSample.ts';

beforeAll(startTogether);

type Deck = CrdtPresentation;

const records = (...rows: string[][]) => rows.map((row) => row.join('\u001F')).join('\u001E');
const options = (...rows: string[][]) => rows.map((row) => row.join('\u001C')).join('\u001D');
const [yes, no] = ['Yes', 'No'];
const verdict = { feedbackCorrect: yes, feedbackIncorrect: no };

const one = (kind: InteractiveKind, members: LearningRecord = {}) => {
  const { deck, keys } = openSample();
  const id = deck.addInteractive(`${keys()[1]}/2`, kind);
  deck.updateInteractive(id, '{}', JSON.stringify(members));
  const stored = () => {
    const [{ id: _id, link: _link, kind: _kind, order: _order, ...own }] = JSON.parse(
      deck.elearningObjectsJson(),
      (name, value) => (name === 'k' ? undefined : value),
    );
    return own;
  };
  return { deck, id, stored };
};

test.each<[InteractiveKind, (deck: Deck, id: string) => boolean, LearningRecord]>([
  [
    'mcq',
    (deck, id) =>
      deck.updateMcq(id, 'Q', options(['a', '1', 'Right'], ['b', '0', '']), 1, 0, 3, 2, 0),
    {
      question: 'Q',
      options: [
        { text: 'a', correct: true, feedback: 'Right' },
        { text: 'b', correct: false, feedback: '' },
      ],
      multiple: true,
      shuffle: false,
      sampleN: 3,
      points: 2,
    },
  ],
  [
    'trueFalse',
    (deck, id) => deck.updateTrueFalse(id, 'S', 1, yes, no, 2),
    { statement: 'S', correct: true, trueFeedback: yes, falseFeedback: no, points: 2 },
  ],
  [
    'fillBlank',
    (deck, id) =>
      deck.updateFillBlank(id, '{{b}}', records(['b', 'x\u001Dy', '0', '1', '']), 2, yes, no),
    {
      template: '{{b}}',
      blanks: [{ id: 'b', correct: ['x', 'y'], caseSensitive: false, dropdown: true, options: [] }],
      points: 2,
      ...verdict,
    },
  ],
  [
    'matching',
    (deck, id) => deck.updateMatching(id, records(['l', 'r', '', 'r.png']), 1, 2, yes, no),
    {
      pairs: [
        { left: 'l', right: 'r', leftImage: '', rightImage: 'r.png', leftAlt: '', rightAlt: '' },
      ],
      shuffle: true,
      points: 2,
      ...verdict,
    },
  ],
  [
    'openQuestion',
    (deck, id) => deck.updateOpenQuestion(id, 'Q', 'P', 'A', 9, '', 0),
    { question: 'Q', placeholder: 'P', sampleAnswer: 'A', minLength: 9 },
  ],
  [
    'sorting',
    (deck, id) => deck.updateSorting(id, records(['own', 'a', ''], ['', 'b', '']), 1, 2, yes, no),
    {
      items: [
        { id: 'own', text: 'a', image: '', alt: '' },
        { id: 'i2', text: 'b', image: '', alt: '' },
      ],
      numbered: true,
      points: 2,
      ...verdict,
    },
  ],
  [
    'likert',
    (deck, id) => deck.updateLikert(id, 'P', records(['s', 'T', '4', '']), 1, 7, 'l', 'r'),
    {
      prompt: 'P',
      statements: [{ id: 's', text: 'T', correctValue: '4', feedback: '' }],
      scaleMin: 1,
      scaleMax: 7,
      leftLabel: 'l',
      rightLabel: 'r',
    },
  ],
  [
    'sliderQuiz',
    (deck, id) => deck.updateSliderQuiz(id, 'Q', 1, 9, 0.5, 4.5, 1, 'm', 2),
    {
      question: 'Q',
      min: 1,
      max: 9,
      step: 0.5,
      correctValue: 4.5,
      tolerance: 1,
      unit: 'm',
      points: 2,
    },
  ],
  [
    'hotText',
    (deck, id) => deck.updateHotText(id, 'Q', '{{a}} {{b}}', 'a\u001Eb', 0, 2),
    {
      question: 'Q',
      template: '{{a}} {{b}}',
      correctTokens: ['a', 'b'],
      singleSelect: false,
      points: 2,
    },
  ],
  [
    'dragDrop',
    (deck, id) =>
      deck.updateDragDrop(
        id,
        records(['i', 'a', ''], ['j', 'b', '']),
        records(['c', 'C', 'i\u001Dj']),
        2,
        yes,
        no,
      ),
    {
      items: [
        { id: 'i', text: 'a', image: '', alt: '' },
        { id: 'j', text: 'b', image: '', alt: '' },
      ],
      categories: [{ id: 'c', label: 'C', acceptIds: ['i', 'j'] }],
      points: 2,
      ...verdict,
    },
  ],
  [
    'draggable',
    (deck, id) => deck.updateDraggable(id, 'L', 'p', '', '', '', '', '', '', 0, 0),
    { label: 'L', payload: 'p' },
  ],
  [
    'dropZone',
    (deck, id) => deck.updateDropZone(id, 'p\u001Eq', 'L', 'filled', 'ff0000', '00ff00', 4, 1, 0),
    {
      acceptPayloads: ['p', 'q'],
      label: 'L',
      variant: 'filled',
      color: 'ff0000',
      borderColor: '00ff00',
      borderRadius: 4,
      dropOnce: true,
      highlightOnHover: false,
    },
  ],
  [
    'imageHotspot',
    (deck, id) =>
      deck.updateImageHotspot(id, 'Q', 'i.png', 0, 2, 1, 0, records(['1', '2', '3', '1', yes])),
    {
      question: 'Q',
      imageSrc: 'i.png',
      multiple: false,
      points: 2,
      showHints: true,
      sampleN: 0,
      spots: [{ x: 1, y: 2, radius: 3 }],
      options: [{ correct: true, feedback: yes }],
    },
  ],
  [
    'flipCard',
    (deck, id) => deck.updateFlipCard(id, 'F', 'B', 'f', 'b', '', '', '', 0),
    { front: 'F', back: 'B', frontLabel: 'f', backLabel: 'b' },
  ],
  [
    'gauge',
    (deck, id) => deck.updateGauge(id, 'L', 'stars', 5, 'score', 0),
    { label: 'L', style: 'stars', max: 5, bindVar: 'score', showValue: false },
  ],
  [
    'counter',
    (deck, id) => deck.updateCounter(id, 7, '€', '!', 'L', 0, 'ff0000'),
    { value: 7, prefix: '€', suffix: '!', label: 'L', color: 'ff0000' },
  ],
  [
    'progressBar',
    (deck, id) => deck.updateProgressBar(id, 3, 9, 'ff0000', 'L', 0),
    { value: 3, maxValue: 9, barColor: 'ff0000', label: 'L', showLabel: false },
  ],
  [
    'result',
    (deck, id) => deck.updateResult(id, 'T', 60, yes, no, 'ff0000', 0, 0, 0),
    { title: 'T', passThreshold: 60, passMessage: yes, failMessage: no, color: 'ff0000' },
  ],
  [
    'code',
    (deck, id) => deck.updateCode(id, 'let a', 'js', 1, 'C'),
    { source: 'let a', language: 'js', lineNumbers: true, caption: 'C' },
  ],
  [
    'button',
    (deck, id) => deck.updateButton(id, 'L', 'https://a.example', 'ghost', 'ff0000', ''),
    { label: 'L', url: 'https://a.example', variant: 'ghost', color: 'ff0000' },
  ],
  [
    'hotspot',
    (deck, id) => deck.updateHotspot(id, 'C', 1, 'ff0000'),
    { content: 'C', onHover: true, color: 'ff0000' },
  ],
  [
    'tooltip',
    (deck, id) => deck.updateTooltip(id, 'T', 'top', 'ff0000'),
    { text: 'T', position: 'top', bgColor: 'ff0000' },
  ],
  [
    'navArrows',
    (deck, id) => deck.updateNavArrows(id, 'p', 'n', 0),
    { prevLabel: 'p', nextLabel: 'n', showLabels: false },
  ],
  [
    'timer',
    (deck, id) => deck.updateTimer(id, 30, 1, 'L', 'ff0000'),
    { durationS: 30, countUp: true, label: 'L', color: 'ff0000' },
  ],
  [
    'divider',
    (deck, id) => deck.updateDivider(id, 'dotted', 'ff0000', 3, 'L'),
    { style: 'dotted', color: 'ff0000', thickness: 3, label: 'L' },
  ],
  [
    'quiz',
    (deck, id) =>
      deck.updateQuiz(
        id,
        records(
          ['T', 'I', 'exam', '3', '1', '0', '2', '60', '30', yes, no],
          ['q', 'Q', '1', '-3', options(['a', '1', ''])],
        ),
      ),
    {
      title: 'T',
      instruction: 'I',
      role: 'exam',
      poolSize: 3,
      shuffleQuestions: true,
      shuffleOptions: false,
      maxAttempts: 2,
      passingScore: 60,
      timePerQuestion: 30,
      feedbackPass: yes,
      feedbackFail: no,
      questions: [
        {
          id: 'q',
          question: 'Q',
          multiple: true,
          points: -3,
          options: [{ text: 'a', correct: true, feedback: '' }],
        },
      ],
    },
  ],
  [
    'scenario',
    (deck, id) =>
      deck.updateScenario(
        id,
        records(['1'], ['s', 'S', 'Ada', '', options(['go', yes, '1', '2', 's2'])]),
      ),
    {
      scored: true,
      scenes: [
        {
          id: 's',
          scene: 'S',
          characterName: 'Ada',
          characterImage: '',
          choices: [{ text: 'go', feedback: yes, correct: true, points: 2, nextSceneId: 's2' }],
        },
      ],
    },
  ],
  [
    'survey',
    (deck, id) =>
      deck.updateSurvey(id, records(['Q', '', 'multi', options(['a', '1']), '1', 'F', 'key'])),
    {
      question: 'Q',
      instruction: '',
      mode: 'multi',
      options: [{ text: 'a', value: '1' }],
      allowSkip: true,
      feedback: 'F',
      saveKey: 'key',
    },
  ],
  [
    'accordion',
    (deck, id) => deck.updateAccordion(id, records(['a', 'A', ''], ['b', 'B', 'b.png'])),
    {
      items: [
        { title: 'a', body: 'A', image: '' },
        { title: 'b', body: 'B', image: 'b.png' },
      ],
    },
  ],
  [
    'beforeAfter',
    (deck, id) => deck.updateBeforeAfter(id, records(['a.png', 'b.png', 'A', 'B'])),
    { before: 'a.png', after: 'b.png', beforeLabel: 'A', afterLabel: 'B' },
  ],
  [
    'xapiEvent',
    (deck, id) => deck.updateXapiEvent(id, records(['passed', 'o'])),
    { verb: 'passed', objectId: 'o' },
  ],
])('a %s is told argument by argument, and stored as its card stores it', (kind, tell, record) => {
  const { deck, id, stored } = one(kind, { accent: 'ff0000' });
  expect([tell(deck, id), stored()]).toEqual([true, { accent: 'ff0000', ...record }]);
  expect(deck.updateButton(kind === 'button' ? 'no such' : id, 'L', '', '', '')).toBe(false);
});

test('a box for a block stands in the middle, and each next one a little aside', () => {
  const { deck, scene } = openSample();
  const [width = 0] = deck.size;
  while (scene(1).shapes.length < 6) deck.addTextBox(1, 0, 0, 9525, 9525);
  const middles = [0, 1].map(() => {
    askInBox(deck, 1, 'counter');
    const { x = 0, w = 0 } = scene(1).shapes.at(-1) ?? {};
    return Math.round((x + w / 2 - width / 2) / 100);
  });
  expect(middles).toEqual([0, Math.round(width / 4000)]);
});

test('a block can lose all of its items, and a question can come with its answers', () => {
  const { deck, id, stored } = one('accordion', { items: [{ title: 'a' }] });
  expect([deck.updateAccordion(id, ''), stored()]).toEqual([true, {}]);
  const link = JSON.parse(deck.elearningObjectsJson())[0].link;
  expect(deck.addMcq(link, 'Q', options(['a', '1', '']))).toBe(true);
  expect(deck.addMcq('nowhere/1', 'Q', '')).toBe(false);
  const asked = { kind: 'mcq', question: 'Q', options: [{ text: 'a', correct: true }] };
  expect(JSON.parse(deck.elearningObjectsJson())[1]).toMatchObject(asked);
});
