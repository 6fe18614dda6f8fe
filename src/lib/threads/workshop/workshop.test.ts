import { describe, expect, it } from 'vitest';
import {
  resolveSlideReference,
  slideReferenceChoices,
  slideReferencesIn,
} from './slideReferences.ts';
import { slideQueryAt } from './slideQuery.ts';
import { buildWorkshopAmbient, type WorkshopView } from './workshopAmbient.ts';

const slides = [
  { id: 'aa1', title: 'Welcome', template: null },
  { id: 'bb2', title: 'Cost', template: null },
  { id: 'cc3', title: 'Costs by year', template: null },
  { id: 'dd4', title: null, template: 'quote' },
  { id: 'ee5', title: null, template: null },
];
const deck = { slides, selectedSlideIndex: 1 };

describe('references to slides', () => {
  it.each([
    ['@selection', 'bb2'],
    ['@first', 'aa1'],
    ['@LAST', 'ee5'],
    ['@slide-4', 'dd4'],
    ['@cc', 'cc3'],
    ['@cost', 'bb2'],
    ['@year', 'cc3'],
    ['@slide-0', undefined],
    ['@slide-99', undefined],
    ['@nobody', undefined],
  ])('%s means %s', (typed, id) => {
    const [reference] = slideReferencesIn(`Change (${typed}), please.`);
    expect(reference?.raw).toBe(typed);
    expect(reference && resolveSlideReference(reference, deck).slide?.id).toBe(id);
  });

  it('are no part of another word, and end at the caret while they are typed', () => {
    expect(slideReferencesIn('Write to ada@first.org or @.')).toEqual([]);
    expect(slideQueryAt('Make @Sli bigger', 9)).toBe('sli');
    expect(slideQueryAt('@', 1)).toBe('');
    expect(slideQueryAt('Make @sli bigger', 11)).toBeNull();
  });

  it.each([
    { query: '', tokens: ['selection', 'first', 'last', 1, 2, 3, 4, 5] },
    { query: 'S', tokens: ['selection', 1, 2, 3, 4, 5] },
    { query: 'cost', tokens: [2, 3] },
    { query: 'dd', tokens: [4] },
  ])('are offered for "$query": $tokens', ({ query, tokens }) => {
    expect(slideReferenceChoices(query, deck).map(({ token }) => token)).toEqual(
      tokens.map((token) => (typeof token === 'number' ? `slide-${token}` : token)),
    );
  });

  it('are offered with what tells slides apart', () => {
    const choices = slideReferenceChoices('', { slides, selectedSlideIndex: 9 });
    expect(choices.map(({ sublabel }) => sublabel)).toEqual([
      'refPalette.noSlide',
      '1, “Welcome”',
      '5, untitled',
      '“Welcome”',
      '“Cost”',
      '“Costs by year”',
      'quote',
      '(untitled)',
    ]);
  });
});

describe('what the agent is told beside the words', () => {
  const view: WorkshopView = {
    scope: 'deck',
    slides,
    activeSlideIndex: 0,
    selectedObjectId: null,
  };
  const linesOf = (change: Partial<WorkshopView>, message = 'Hello') =>
    buildWorkshopAmbient({ ...view, ...change }, message)
      .split('\n')
      .slice(4, -2);

  it('is nothing for the whole deck', () => {
    expect(buildWorkshopAmbient(view, 'Hello, @nobody')).toBe('');
  });

  it('names each slide that the message points to once', () => {
    expect(buildWorkshopAmbient(view, 'Merge @cost and @bb with @last')).toBe(
      `<!-- DOVRANE:WORKSHOP -->
<system-reminder>
Workshop context for this turn — ambient runtime state, not a fresh user request.

References (resolved by the chat at send time — use these ids directly, skip slide_inspect for them):
- @cost = bb2 (2, “Cost”)
- @last = ee5 (5, untitled)
</system-reminder>
`,
    );
  });

  it.each<[string, Partial<WorkshopView>, string[]]>([
    [
      'a slide',
      { scope: 'slide' },
      [
        'Scope: SLIDE',
        '- focus on this slide ONLY: aa1 (position 1, “Welcome”).',
        '- do NOT modify other slides without explicit user request.',
      ],
    ],
    [
      'a slide without a selected object',
      { scope: 'selection', activeSlideIndex: 3 },
      [
        'Scope: SELECTION',
        '- focus on this slide: dd4 (position 4, quote).',
        '- no specific object selected — operate on the slide as a whole.',
        '- do NOT modify other slides without explicit user request.',
      ],
    ],
    [
      'a selection on no slide',
      { scope: 'selection', activeSlideIndex: null },
      ['Scope: SELECTION (no active slide identified — fall back to whole-deck behaviour).'],
    ],
  ])('is the place where the person works: %s', (_, change, lines) => {
    expect(linesOf(change)).toEqual(lines);
  });

  it('says how to change the selected object, and nothing else', () => {
    const lines = linesOf({ scope: 'selection', selectedObjectId: 'o7' });
    expect(lines).toHaveLength(11);
    expect(lines[2]).toBe('- focus on this OBJECT id specifically: o7.');
    expect(lines[3]).toContain('`slide_inspect({ slideId: "aa1" })` ONCE');
  });
});
