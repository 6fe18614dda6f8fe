import { parseXml } from '../../../../office/parseXml.ts';
import { writeElement } from '../../../../office/writeXml.ts';
import type { XmlElement } from '../../../../office/xmlNodes.ts';
import { readDeck } from '../../../read/readDeck.ts';
import { deckOf, slide } from '../../../read/samples/deckOf.ts';
import type { SlideScene } from '../../../scene.ts';
import { NAMESPACES } from '../../../write/deckParts.ts';

type Around = Omit<Parameters<typeof deckOf>[0], 'slides'>;

/** Changes a slide with these shapes, and reads what was written. */
export function changedSlide(
  shapes: string,
  change: (slide: XmlElement) => void,
  { rest = '', ...around }: Around & { rest?: string } = {},
): { xml: string; scene: SlideScene } {
  const [root] = parseXml(`<x ${NAMESPACES}>${slide(shapes, rest)}</x>`).root.elements();
  if (!root) throw new Error('No slide');
  change(root);
  const xml = writeElement(root, root.origin?.outside);
  const scene = readDeck(deckOf({ ...around, slides: [xml] })).slides[0]?.scene;
  if (!scene) throw new Error('A slide that cannot be read');
  return { xml, scene };
}

/** The first element of that name. */
export function find(slide: XmlElement, name: string): XmlElement {
  const found = [...slide.all()].find(({ local }) => local === name);
  if (!found) throw new Error(`No ${name}`);
  return found;
}
