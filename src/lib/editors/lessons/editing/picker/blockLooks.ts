import type { BlockShape } from '@dovrane/engines/icons/blockGlyphs.ts';

/** The small picture by which each look is known. */
export const LOOK_SHAPES = {
  text: 'text',
  heading: 'heading',
  quote: 'quote',
  callout: 'callout',
  divider: 'rule',
  code: 'code',
  media: 'picture',
  video: 'film',
  audio: 'sound',
  grid: 'tiles',
  table: 'table',
  carousel: 'carousel',
  columns: 'columns',
  list: 'ordered',
  choice: 'options',
  accordion: 'rows',
  tabs: 'tabs',
  diagram: 'branch',
  chart: 'bars',
  button: 'button',
  buttons: 'buttons',
  figure: 'figure',
  timeline: 'timeline',
  cardstack: 'cards',
} as const satisfies Record<string, BlockShape>;

export type Look = keyof typeof LOOK_SHAPES;

const KINDS: Readonly<Record<Look, string>> = {
  text: 'paragraph reflection_prompt fill_blank',
  heading: 'heading statement',
  quote: 'quote',
  callout: 'callout note',
  divider: 'divider',
  code: 'code_snippet embed',
  media: 'image hero_cover banner labeled_graphic',
  video: 'video',
  audio: 'audio',
  grid: 'gallery_grid flashcard_grid',
  table: 'comparison_matrix table',
  carousel: 'carousel',
  columns: 'before_after two_column matching',
  list: 'list references sorting',
  choice: 'mcq multiple_response quiz survey scenario',
  accordion: 'accordion',
  tabs: 'tabs',
  diagram: 'mermaid_diagram',
  chart: 'chart',
  button: 'button',
  buttons: 'button_stack',
  figure: 'key_figure',
  timeline: 'timeline process',
  cardstack: 'flashcard_stack',
};

const isLook = (name: string): name is Look => Object.hasOwn(LOOK_SHAPES, name);

/** How blocks look, by their kind. */
export const BLOCK_LOOKS: ReadonlyMap<string, Look> = new Map(
  Object.entries(KINDS).flatMap(([look, kinds]) =>
    isLook(look) ? kinds.split(' ').map((kind) => [kind, look] as const) : [],
  ),
);
