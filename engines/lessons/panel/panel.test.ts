import { expect, test } from 'vitest';
import { FLOW_BLOCKS, FLOW_TYPES, isFlowType } from '../flow/blocks.ts';
import type { Member, Members } from '../kinds/members.ts';
import { BLOCK_PANELS } from './blockPanels.ts';
import { DIAGRAM_KINDS } from './diagramKinds.ts';
import type { PanelField } from './panelField.ts';
import { panelOf, withChosen } from './panelOf.ts';

/** What people write in the block itself, or in its editor. */
const WRITTEN: Readonly<Record<string, string>> = {
  heading: 'text',
  paragraph: 'text',
  two_column: 'left right',
  table: 'headers rows',
  statement: 'text',
  note: 'title text',
  quote: 'text',
  list: 'items',
  references: 'title sources',
  image: 'image caption',
  image_text: 'image title text',
  banner: 'image title subtitle cta',
  carousel: 'slides',
  gallery_grid: 'images',
  video: 'video poster caption',
  audio: 'audio title',
  embed: 'url title',
  accordion: 'items',
  tabs: 'tabs',
  process: 'steps',
  timeline: 'events',
  flashcard_grid: 'cards',
  flashcard_stack: 'cards',
  mcq: 'question image options',
  multiple_response: 'question image options',
  fill_blank: 'text blanks',
  matching: 'instruction pairs',
  // `feedback` is another way to store what the panel has.
  sorting: 'instruction items categories feedback',
  labeled_graphic: 'image instruction labels',
  chart: 'title cats series',
  mermaid_diagram: 'source caption',
  spacer: 'size',
  button: 'text revealContent',
  button_stack: 'buttons',
  attachment: 'src filename filesize',
  code_snippet: 'code',
  scenario: 'title scenes',
  continue: 'text delay',
  hero_cover: 'background_image background_video title subtitle cta_label',
  section_divider: 'number illustration title blurb',
  progress_marker: 'segments',
  callout: 'body',
  before_after: 'before after before_label after_label',
  comparison_matrix: 'title columns rows',
  key_figure: 'eyebrow title summary items',
  reflection_prompt: 'question',
  quiz: 'title instruction questions',
  survey: 'question options',
};

test.each(FLOW_TYPES)('whatever a block can say has one place to change it: %s', (type) => {
  if (!isFlowType(type)) throw new Error(type);
  const { members } = FLOW_BLOCKS[type];
  const chosen = (BLOCK_PANELS[type] ?? []).map(({ key }) => key);
  const written = WRITTEN[type]?.split(' ') ?? [];
  expect([...written, ...chosen].toSorted()).toEqual(Object.keys(members).toSorted());
});

const INPUTS: Readonly<Partial<Record<Member['is'], readonly PanelField['input'][]>>> = {
  text: ['line', 'lines', 'icon', 'choice'],
  number: ['number'],
  flag: ['flag'],
  media: ['picture'],
  list: ['quotes'],
};

test('each field takes what its member holds, and its conditions can be met', () => {
  for (const [type, fields] of Object.entries(BLOCK_PANELS)) {
    if (!isFlowType(type)) throw new Error(type);
    const { members, variants = [] }: { members: Members; variants?: readonly string[] } =
      FLOW_BLOCKS[type];
    for (const field of fields) {
      const own = members[field.key];
      const member = own?.is === 'maybe' ? own.of : own;
      const name = `${type}.${field.key}`;
      expect(member && INPUTS[member.is], name).toContain(field.input);
      if (member?.is === 'text' && member.among && field.input === 'choice')
        expect(
          field.choices.map(({ value }) => value),
          name,
        ).toEqual(member.among);
      for (const [other, among] of Object.entries(field.only ?? {})) {
        const by = members[other];
        if (other === 'variant') expect(variants, name).toEqual(expect.arrayContaining([...among]));
        else if (by?.is === 'text')
          expect(by.among, name).toEqual(expect.arrayContaining([...among]));
        else expect(by?.is, name).toBe('flag');
      }
    }
  }
});

test('only what makes a difference is offered', () => {
  const keysOf = (type: string, variant?: string, props = {}) =>
    panelOf({ type, ...(variant && { variant }), props }).fields.map(({ key }) => key);
  expect(keysOf('quote')).toEqual(['author', 'role']);
  expect(keysOf('quote', 'd')).toEqual(['quotes']);
  expect(keysOf('carousel')).toEqual(['autoplay']);
  expect(keysOf('carousel', 'thumbnails', { autoplay: 1 })).toEqual(['autoplay', 'interval']);
  expect(keysOf('labeled_graphic')).toEqual(['mode']);
  expect(keysOf('of tomorrow')).toEqual([]);
});

test('a diagram begins with the smallest one of its kind, and what somebody has written stays', () => {
  const [first, second] = DIAGRAM_KINDS;
  const choose = (props: object, kind: unknown) =>
    withChosen('mermaid_diagram', { ...props }, 'kind', kind);
  const begun = choose({ caption: 'a' }, first?.value);
  expect(begun).toEqual({ caption: 'a', kind: 'flowchart', source: first?.begin });
  expect(choose(begun, 'sequence')['source']).toBe(second?.begin);
  expect(choose({ source: 'pie\n "x": 1' }, 'sequence')['source']).toBe('pie\n "x": 1');
});

test('what learners read after sorting is changed where they read it', () => {
  const props = { feedback: { correct: 'Yes' }, feedbackCorrect: 'old', feedbackIncorrect: 'No' };
  expect(panelOf({ type: 'sorting', props }).values['feedbackCorrect']).toBe('Yes');
  expect(withChosen('sorting', props, 'feedbackCorrect', 'Right')).toEqual({
    feedbackCorrect: 'Right',
    feedbackIncorrect: 'No',
  });
});
