import type { DeckSnapshot } from '@dovrane/engines/deck/snapshot/deckSnapshot.ts';
import '@dovrane/ui/styles.css';
import { slideInteractiveObjects } from '@dovrane/engines/deck/snapshot/slideInteractiveObjects.ts';
import axe from 'axe-core';
import { afterEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import DeckPlayerModal from '../DeckPlayerModal.svelte';

afterEach(() => vi.unstubAllGlobals());

/** A slide for each block; those without a question explain something, and are hidden. */
function deckOf(blocks: object[], events: object[] = []) {
  const box = { x: 100, y: 200, w: 1400, h: 650 };
  const objects = blocks.map((block, at) => ({ id: `q${at}`, link: `u${at}/2`, ...block }));
  const deck: DeckSnapshot = {
    cx: 1600,
    cy: 900,
    aspect: 9 / 16,
    slides: blocks.map((block, at) => {
      const shapes = [
        { id: 1, x: 100, y: 50, w: 900, h: 100, paras: [[{ t: `Slide ${at}` }]] },
        { id: 2, ...box, paras: [[{ t: 'The same as text' }]] },
      ];
      const scene = { shapes, ...(!('kind' in block) && { hidden: 1 as const }) };
      const found = slideInteractiveObjects(JSON.stringify(objects), scene, `u${at}`);
      return { scene, uid: `u${at}`, notes: '', anims: [], blocks: found };
    }),
    fonts: [],
    chapters: [],
    vars: [],
    events,
    design: null,
  };
  return { deckJson: async () => JSON.stringify(deck), assetBytes: async () => null };
}

const CAPITAL = {
  kind: 'mcq',
  question: 'What is the capital of Switzerland?',
  options: [
    { text: 'Zurich', feedback: 'The largest town, but not the capital.' },
    { text: 'Bern', correct: 1 },
  ],
  points: 2,
  allowRetry: 1,
};
const BLANK = {
  kind: 'fillBlank',
  template: 'Water is {{a}} in French.',
  blanks: [{ id: 'a', correct: ["l'eau"] }],
  points: 1,
};
const shown = (number: number, count: number) => page.getByText(`Slide ${number} of ${count}`);
const button = (name: string | RegExp) => page.getByRole('button', { name });

test('a wrong answer is explained, the test goes on from there, and a course hears of it all', async () => {
  await page.viewport(1000, 700);
  const told: unknown[] = [];
  const course = {
    connected: true,
    state: {},
    setLocation: () => {},
    setProgress: () => {},
    suspend: (data: unknown) => void (course.state = { lessonState: data, lastLocation: '0' }),
    answer: (...answer: unknown[]) => told.push(answer),
    score: (...score: unknown[]) => told.push(score),
    completed: () => {},
    commit: () => {},
  };
  vi.stubGlobal('DovraneCourse', course);
  const explains = [
    { trigger: 'incorrect', target: 'q0', actions: [{ kind: 'goToSlideId', id: 'u1' }] },
  ];
  const source = deckOf([CAPITAL, {}, BLANK], explains);
  const first = await render(DeckPlayerModal, { locale: 'en', source });
  await expect.element(button('Check')).toBeDisabled();
  await expect.element(button('Variables and log')).not.toBeInTheDocument();
  // Somebody has just missed an answer.
  await page.getByRole('dialog').click({ position: { x: 500, y: 690 } });
  await expect.element(shown(1, 3)).toBeInTheDocument();
  await button(/Zurich/).click();
  await button('Check').click();
  await expect.element(shown(2, 3)).toBeInTheDocument();
  await userEvent.keyboard('{ArrowRight}');
  await page.getByRole('textbox').fill('L’eau');
  await userEvent.keyboard('{ArrowLeft}{Enter}');
  await expect.element(page.getByText('That’s right')).toBeVisible();
  await button('See the results').click();
  await expect.element(page.getByText('33 %')).toBeVisible();
  expect(told).toEqual([
    ['q0', 'incorrect', 'incorrect'],
    [0, 0, 3],
    ['q2', 'correct', 'correct'],
    [1, 0, 3],
  ]);

  await first.unmount();
  await render(DeckPlayerModal, { locale: 'en', source });
  await expect.element(page.getByText('The largest town')).not.toBeInTheDocument();
  await button('Try again').click();
  await button(/Bern/).click();
  await button('Check').click();
  await userEvent.keyboard('{ArrowRight}{ArrowRight}');
  await expect.element(page.getByText('1 / 3')).toBeVisible();

  await button('Start again').click();
  await expect.element(shown(1, 3)).toBeInTheDocument();
  await expect.element(button('Check')).toBeDisabled();
  // Whoever begins anew loses nothing of what their course has.
  const results = { q0: 'correct', q2: 'correct' };
  expect(course.state).toMatchObject({ lessonState: { score: 1, results } });
});

const OTHERS = [
  {
    kind: 'sorting',
    items: [{ text: 'One' }, { text: 'Two' }],
    answer: async () => button(/Move up \(One\)/).click(),
  },
  {
    kind: 'dragDrop',
    items: [{ text: 'Kale' }],
    categories: [{ label: 'Plants', acceptIds: ['i1'] }, { label: 'Stones' }],
    answer: async () => {
      await button(/^Kale/).click();
      await button('Group Plants').click();
    },
  },
  {
    kind: 'matching',
    pairs: [{ left: 'red', right: 'rouge' }],
    answer: async () => page.getByRole('combobox').selectOptions('rouge'),
  },
  {
    kind: 'sliderQuiz',
    question: 'How many?',
    max: 10,
    correctValue: 1,
    answer: async () => {
      page.getByRole('slider').element().focus();
      await userEvent.keyboard('{ArrowRight}');
    },
  },
  {
    kind: 'hotText',
    template: 'The {{cat}} {{sleeps}}',
    correctTokens: ['cat'],
    answer: async () => button('cat').click(),
  },
  {
    kind: 'flipCard',
    options: [{ text: 'This', correct: 1 }],
    answer: async () => button(/This/).click(),
  },
  {
    kind: 'trueFalse',
    statement: 'It is.',
    correct: 1,
    answer: async () => button(/True/).click(),
  },
];

test.each([1000, 360])(
  'every kind of question is answered in a window of %i pixels',
  async (width) => {
    await page.viewport(width, 700);
    await render(DeckPlayerModal, { locale: 'en', source: deckOf(OTHERS) });
    for (const [at, { answer }] of OTHERS.entries()) {
      await expect.element(shown(at + 1, OTHERS.length)).toBeInTheDocument();
      await answer();
      await button('Check').click();
      await expect.element(page.getByText('That’s right')).toBeVisible();
      expect((await axe.run(document.body)).violations).toEqual([]);
      await button(/Next slide|See the results/).click();
    }
    await expect.element(page.getByRole('heading', { name: 'Your results' })).toBeVisible();
  },
);

const SHOWN = [
  {
    kind: 'flipCard',
    front: 'Chat',
    back: 'Cat',
    use: () => button(/Chat/).click(),
    seen: 'Cat',
  },
  {
    kind: 'accordion',
    items: [{ title: 'One', body: 'First' }, { body: 'Second' }],
    use: () => button('Section 2').click(),
    seen: 'Second',
  },
  {
    kind: 'tabs',
    items: [{ label: 'One', content: 'First' }, { content: 'Second' }],
    use: () => page.getByRole('tab', { name: 'Tab 2' }).click(),
    seen: 'Second',
  },
  {
    kind: 'carousel',
    items: [{ title: 'First' }, {}, { title: 'Third' }],
    use: () => button('Previous card').click(),
    seen: 'Third',
  },
  {
    kind: 'flashcards',
    items: [{ front: 'un', back: 'one' }, { front: 'deux' }],
    use: async () => {
      await button(/ un /).click();
      await button('Next card').click();
    },
    seen: 'deux',
  },
  { kind: 'timeline', items: [{ date: '1848', title: 'A state' }, {}], seen: 'Event 2' },
  { kind: 'process', steps: [{ title: 'Cut', description: 'Finely' }, {}], seen: 'Step 2' },
  {
    kind: 'beforeAfter',
    beforeLabel: 'Then',
    use: async () => {
      page.getByRole('slider').element().focus();
      await userEvent.keyboard('{End}');
    },
    seen: 'After',
  },
  {
    kind: 'openQuestion',
    question: 'Why?',
    sampleAnswer: 'Because.',
    use: async () => {
      await page.getByRole('textbox', { name: 'Why?' }).fill(' ');
      await expect.element(button(/example/)).toBeDisabled();
      await page.getByRole('textbox').fill('It is.');
      await button(/example/).click();
    },
    seen: 'Because.',
  },
  {
    kind: 'likert',
    scaleMin: 3,
    scaleMax: 20,
    statements: [{ text: 'It helps' }, { text: 'It lasts' }, {}],
    use: async () => {
      const last = page.getByRole('group', { name: 'It lasts' });
      await last.getByRole('button', { name: '11' }).click();
    },
    seen: 'You have chosen 11.',
  },
  {
    kind: 'survey',
    mode: 'multi',
    options: [{ text: 'Tea' }, {}],
    use: async () => {
      await page.getByText('Tea').click();
      await page.getByRole('checkbox', { name: 'Option 2' }).click();
      await expect.element(page.getByRole('checkbox', { name: 'Tea' })).toBeChecked();
    },
    seen: 'What do you think?',
  },
  {
    kind: 'quiz',
    questions: [{ question: 'First?', options: [{ text: 'Yes' }] }, { options: [{}] }],
    use: async () => {
      await page.getByRole('radio', { name: 'Yes' }).click();
      await button('Next question').click();
    },
    seen: 'Question 2',
  },
  {
    kind: 'quiz',
    passingScore: 50,
    feedbackPass: 'Well done',
    questions: [
      {
        question: 'Two?',
        options: [{ text: 'Yes', correct: 1, feedback: 'Indeed.' }, { text: 'No' }],
      },
      { question: 'Three?', options: [{ text: 'Yes', correct: 1 }, { text: 'No' }] },
    ],
    use: async () => {
      await page.getByRole('radio', { name: 'Yes' }).click();
      await button('Check').click();
      await expect.element(page.getByText('Indeed.')).toBeVisible();
      await button('Next question').click();
      await page.getByRole('radio', { name: 'No' }).click();
      await button('Check').click();
      await expect.element(page.getByText('1 of 2 right')).toBeVisible();
    },
    seen: 'Well done',
  },
  {
    kind: 'scenario',
    scenes: [
      { scene: 'A door', choices: [{ text: 'Open', feedback: 'It creaks.', nextSceneId: 'in' }] },
      {},
      { id: 'in', scene: 'A hall' },
    ],
    use: async () => {
      await expect.element(page.getByText(/2 more scene/)).toBeVisible();
      await button('Open').click();
      await expect.element(page.getByText('It creaks.')).toBeVisible();
    },
    seen: 'A hall',
  },
  { kind: 'timer', durationS: 1, seen: '0:00' },
  {
    kind: 'button',
    label: 'Read on',
    url: 'https://example.org/',
    use: async () =>
      expect.element(page.getByRole('link', { name: 'Read on (new tab)' })).toBeVisible(),
    seen: 'Read on',
  },
  {
    kind: 'navArrows',
    use: async () => {
      await page.getByRole('button', { name: 'Previous', exact: true }).click();
      await expect.element(page.getByText('Read on')).toBeVisible();
      await userEvent.keyboard('{ArrowRight}');
    },
    seen: 'Next',
  },
  {
    kind: 'reflection',
    prompt: 'What will you do?',
    use: async () => page.getByRole('textbox').fill('s'),
    seen: 'What will you do?',
  },
  {
    kind: 'hotspot',
    content: 'Here it began',
    use: async () => {
      await expect.element(page.getByText('Here it began')).not.toBeVisible();
      await button(/Here it began/).click();
    },
    seen: 'Here it began',
  },
  {
    kind: 'tooltip',
    text: 'Since 1848',
    bgColor: 'fd0',
    use: async () => button(/Since 1848/).hover(),
    seen: 'Since 1848',
  },
  { kind: 'buttonStack', buttons: [{ label: 'One', color: '123' }, {}], seen: 'Button 2' },
  { kind: 'gauge', style: 'segments', max: 5, value: 2, seen: '2 / 5' },
  { kind: 'gauge', style: 'hearts', max: 20, value: 10, seen: 'Gauge' },
  { kind: 'counter', prefix: '+', value: 12, suffix: '%', seen: '+12%' },
  { kind: 'progressBar', value: 150, seen: '100%' },
  { kind: 'result', passThreshold: 50, passMessage: 'Well done', seen: 'Well done' },
  { kind: 'divider', label: 'Then', thickness: 100, seen: 'Then' },
  { kind: 'xapiEvent', verb: 'saw', objectId: 'map', seen: 'saw → map' },
];

test.each([1000, 360])(
  'what is looked at opens, turns and moves on in a window of %i pixels',
  async (width) => {
    await page.viewport(width, 700);
    await render(DeckPlayerModal, { locale: 'en', source: deckOf(SHOWN) });
    for (const [at, { kind, use, seen }] of SHOWN.entries()) {
      await expect.element(shown(at + 1, SHOWN.length)).toBeInTheDocument();
      await use?.();
      await expect.element(page.getByText(seen, { exact: true }).first()).toBeVisible();
      expect((await axe.run('.ib')).violations, kind).toEqual([]);
      if (at < SHOWN.length - 1) await button('Next slide').click();
    }
  },
);

test('a text that is too long for its place is scrolled by keys', async () => {
  await page.viewport(1000, 700);
  const code = { kind: 'code', source: `${'a\n\n'.repeat(30)}b()`, lineNumbers: 1 };
  await render(DeckPlayerModal, { locale: 'en', source: deckOf([code, { kind: 'process' }]) });
  const last = page.getByText('b()');
  await expect.element(last).not.toBeInViewport();
  last.element().closest<HTMLElement>('.ib')?.focus();
  await userEvent.keyboard('{End}');
  await expect.element(last).toBeInViewport();
});

/** Blocks beside each other on one slide, each in a shape of its own. */
function slideOf(blocks: object[], events: object[] = [], vars: object[] = []) {
  const w = 1500 / blocks.length;
  const shapes = blocks.map((_, at) => ({ id: at + 1, x: 50 + at * w, y: 200, w: w - 20, h: 500 }));
  const objects = blocks.map((block, at) => ({ id: `q${at}`, link: `u0/${at + 1}`, ...block }));
  const scene = { shapes };
  const found = slideInteractiveObjects(JSON.stringify(objects), scene, 'u0');
  const slides = [{ scene, uid: 'u0', notes: '', anims: [], blocks: found }];
  const size = { cx: 1600, cy: 900, aspect: 9 / 16 };
  const deck = { ...size, slides, fonts: [], chapters: [], vars, events, design: null };
  return { deckJson: async () => JSON.stringify(deck), assetBytes: async () => null };
}

test.each([1000, 360])(
  'tokens are put where they belong by pressing, and by dragging, in a window of %i pixels',
  async (width) => {
    await page.viewport(width, 900);
    const blocks = [
      { kind: 'draggable', label: 'Kale', payload: 'plant' },
      { kind: 'draggable', label: 'Flint', payload: 'stone' },
      { kind: 'dropZone', label: 'Plants', acceptPayloads: ['plant'], dropOnce: 1 },
      { kind: 'dropZone', label: 'Stones', acceptPayloads: ['stone', 'plant'] },
    ];
    await render(DeckPlayerModal, { locale: 'en', source: slideOf(blocks) });
    const plants = page.getByRole('group', { name: 'Drop zone Plants' });
    await button(/^Flint/).click();
    await plants.getByRole('button').click();
    await expect.element(plants.getByText('That’s not right')).toBeVisible();
    button(/^Kale/).element().focus();
    await userEvent.keyboard('{Enter}');
    plants.getByRole('button').element().focus();
    await userEvent.keyboard('{Enter}');
    await expect.element(plants.getByText('Kale')).toBeVisible();
    const stones = page.getByRole('group', { name: 'Drop zone Stones' });
    await button(/^Flint/).dropTo(stones);
    await expect.element(stones.getByText('Flint')).toBeVisible();
    await button(/^Kale/).first().click();
    await expect.element(plants.getByRole('button')).toBeDisabled();
    await stones.getByRole('button').click();
    await expect.element(stones.getByText('Kale')).toBeVisible();
    expect((await axe.run('.show-ov')).violations).toEqual([]);
  },
);

test.each([1000, 360])(
  'what has no buttons is pressed as a whole where a rule waits for it, in a window of %i pixels',
  async (width) => {
    await page.viewport(width, 900);
    const actions = [
      { kind: 'setVar', name: 'fuel', op: 'add', value: 3 },
      { kind: 'burstParticles', count: 5 },
      { kind: 'shakeElement', target: 'q1' },
    ];
    const source = slideOf(
      [
        { kind: 'counter', label: 'Refuel', value: 3 },
        { kind: 'gauge', bindVar: 'fuel', max: 10 },
      ],
      [{ trigger: 'click', target: 'q0', actions }],
      [{ name: 'fuel', kind: 'number', initial: '1' }],
    );
    await render(DeckPlayerModal, { locale: 'en', source });
    await expect.element(page.getByText('1 / 10')).toBeVisible();
    await button('Refuel').click();
    await expect.element(page.getByText('4 / 10')).toBeVisible();
    const [counter, burst] = [
      document.querySelector('[data-block=q0]')?.getBoundingClientRect(),
      document.querySelector('.burst')?.getBoundingClientRect(),
    ];
    expect(document.querySelectorAll('.burst i')).toHaveLength(5);
    expect(burst?.x).toBeCloseTo((counter?.x ?? 0) + (counter?.width ?? 0) / 2, -1);
    expect(burst?.y).toBeCloseTo((counter?.y ?? 0) + (counter?.height ?? 0) / 2, -1);
    expect(document.querySelector('.shake')).not.toBeNull();
    await expect.poll(() => document.querySelector('.burst, .shake')).toBeNull();
    button('Refuel').element().focus();
    await userEvent.keyboard('{Enter}');
    await expect.element(page.getByText('7 / 10')).toBeVisible();
    expect((await axe.run('.show-ov')).violations).toEqual([]);
  },
);

test('authors follow the variables of a deck that asks nothing', async () => {
  const source = slideOf([], [], [{ name: 'fuel', kind: 'number', initial: '1' }]);
  await render(DeckPlayerModal, { locale: 'en', source });
  await expect.element(button('Variables and log')).toBeVisible();
});

test('authors follow what rules do, in a window that stays where they put it', async () => {
  await page.viewport(1000, 900);
  localStorage.removeItem('dovrane.fp.inspector');
  const actions = [{ kind: 'setVar', name: 'fuel', op: 'add', value: 3 }, { kind: 'nextSlide' }];
  const source = slideOf(
    [{ kind: 'counter', label: 'Refuel' }],
    [{ trigger: 'click', target: 'q0', actions }],
    [{ name: 'fuel', kind: 'number', initial: '1' }],
  );
  const first = await render(DeckPlayerModal, { locale: 'en', source });
  await button('Variables and log').click();
  await button('Refuel').click();
  const own = page.getByRole('region', { name: 'Variables and log' });
  for (const line of ['block:click on q0', 'fuel: 1 → 4', 'nextSlide', 'slide 1 (×1 · first)']) {
    await expect.element(own.getByText(line, { exact: true })).toBeVisible();
  }
  expect((await axe.run('[role=dialog], dialog')).violations).toEqual([]);
  await page.getByRole('searchbox').fill(' FUEL: ');
  await expect.element(own.getByText('nextSlide')).not.toBeInTheDocument();
  await expect.element(own.getByText('fuel: 1 → 4')).toBeVisible();
  await own.getByRole('button', { name: 'Pause' }).click();
  await button('Refuel').click();
  await expect.element(own.getByText('4 → 7')).not.toBeInTheDocument();
  await own.getByRole('tab', { name: /Variables/ }).click();
  await expect.element(own.getByText('7', { exact: true })).toBeVisible();

  const title = own.getByRole('heading').element();
  const { x, y } = title.getBoundingClientRect();
  const move = (type: string, clientX: number, clientY: number) =>
    title.dispatchEvent(
      new PointerEvent(type, { bubbles: true, cancelable: true, pointerId: 1, clientX, clientY }),
    );
  vi.spyOn(Element.prototype, 'setPointerCapture').mockImplementation(() => {});
  move('pointerdown', x, y);
  move('pointermove', x + 100, y - 5000);
  move('pointerup', x + 100, y - 5000);
  vi.restoreAllMocks();
  await first.unmount();
  await render(DeckPlayerModal, { locale: 'en', source });
  await button('Variables and log').click();
  await expect.element(own).toBeVisible();
  const again = own.getByRole('heading').element();
  await expect.poll(() => again.getBoundingClientRect().x).toBeCloseTo(x + 100);
  expect(again.getBoundingClientRect().y).toBeLessThan(60);
});
