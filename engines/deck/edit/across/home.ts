import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { SeenColour, SlideContext } from '../../read/context.ts';
import type { DeckFile } from '../../read/deckFile.ts';
import { numberOf } from '../../read/names.ts';
import { globalReferences } from '../now/globalReferences.ts';
import { writeOut } from './writtenOut.ts';

/** The slide that shapes leave, and the deck that it belongs to. */
export interface Home {
  deck: DeckFile;
  context: SlideContext;
}

/**
 * A copy of what stands in the layout or the master, to stand in a shape. Styles of the theme need the colour that they are
 * filled in with.
 */
export function brought(
  element: XmlElement,
  { deck, context }: Home,
  placeholder?: SeenColour,
): XmlElement {
  const { layout, layoutPart, master, masterPart, part, theme } = context;
  let top = element;
  while (top.parent) top = top.parent;
  const own = top === layout ? layoutPart : top === master ? masterPart : part;
  const copy = globalReferences(element, deck, placeholder ? theme.part : own);
  writeOut(copy, context, placeholder);
  return copy;
}

const BLACK: SeenColour = { c: [0, 0, 0] };

/** What a style names of the theme by its number, in the colour that it names with it. */
export function styled(
  list: readonly XmlElement[],
  reference: XmlElement | undefined,
  home: Home,
): XmlElement | undefined {
  const found = list[(numberOf(reference?.get('idx')) ?? 0) - 1];
  return found && brought(found, home, home.context.colour(reference) ?? BLACK);
}
