import type { SceneShape } from '../../../scene.ts';
import { readDeck } from '../../readDeck.ts';
import { deckOf, slide, tree } from '../../samples/deckOf.ts';

/** What stands around the shapes of the slide. */
export interface Around {
  /** Shapes of the layout and of the master. */
  layout?: string;
  master?: string;
  /** The master's styles for text, and what the presentation says when nobody else does. */
  styles?: string;
  defaults?: string;
  /** Parts and addresses by the ids of their relationships, with the types of these. */
  parts?: Readonly<Record<string, { type: string; xml: string }>>;
  links?: Readonly<Record<string, string>>;
}

const FONTS =
  '<a:fontScheme><a:majorFont><a:latin typeface="Lora"/></a:majorFont>' +
  '<a:minorFont><a:latin typeface="Inter"/></a:minorFont></a:fontScheme>';

/** The shapes of a slide in a small deck, as they are read. */
export function slideOf(shapes: string, around: Around = {}): SceneShape[] {
  const { layout = '', master = '', styles = '', defaults = '', parts = {}, links = {} } = around;
  const rows = Object.entries(parts);
  const deck = deckOf({
    slides: [slide(shapes)],
    layout: tree(layout),
    master: `${tree(master)}<p:txStyles>${styles}</p:txStyles>`,
    defaults,
    styles: FONTS,
    links: Object.fromEntries([
      ...rows.map(([id, { type }]) => [id, [type, `${id}.xml`]] as const),
      ...Object.entries(links).map(([id, address]) => [id, ['hyperlink', address]] as const),
    ]),
    files: Object.fromEntries(rows.map(([id, { xml }]) => [`${id}.xml`, xml])),
  });
  return readDeck(deck).slides[0]?.scene.shapes ?? [];
}

/** A shape with this text; `more` is what it says of itself before. */
export const shapeWith = (paragraphs: string, more = '', body = '<a:bodyPr/>') =>
  `<p:sp><p:nvSpPr><p:cNvPr id="2" name=""/><p:nvPr>${more}</p:nvPr></p:nvSpPr><p:spPr/>` +
  `<p:txBody>${body}${paragraphs}</p:txBody></p:sp>`;
