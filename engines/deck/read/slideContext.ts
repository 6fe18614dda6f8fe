import type { XmlElement } from '../../office/xmlNodes.ts';
import type { SceneLink } from '../scene.ts';
import { readColour } from './colours.ts';
import type { SlideContext, Watch } from './context.ts';
import { readable, type DeckFile } from './deckFile.ts';
import { R } from '../../office/names.ts';
import { partOf } from './names.ts';
import { isOutside } from './references.ts';
import { themeFont } from './theme.ts';

interface Slide {
  part: string;
  root: XmlElement;
  number: number;
  /** Where it is not the one of the file. */
  layout?: string | undefined;
  watch?: Watch | undefined;
}

export function slideContext(deck: DeckFile, slide: Slide): SlideContext {
  const { part, root, watch } = slide;
  const file = deck.package;
  const layoutPart = slide.layout ?? deck.related('slideLayout', part);
  const masterPart = deck.related('slideMaster', layoutPart);
  const layout = readable(file, layoutPart);
  const master = readable(file, masterPart);
  const theme = deck.theme(deck.related('theme', masterPart ?? deck.presentationPart));
  const colourMap = colourMapOf([root, layout, master]);
  const { presentation, presentationPart } = deck;

  /** A chart that came from another deck has the theme of that one. */
  const ownTheme = (of: string) => {
    const own = deck.related('themeOverride', of);
    const chart = own === undefined ? undefined : readable(file, of);
    if (chart?.local !== 'chartSpace') return { theme, colourMap };
    return { theme: deck.theme(own), colourMap: colourMapOf([chart, root, layout, master]) };
  };
  const within = (of: string): SlideContext => contextOf(of, ownTheme(of));
  const contextOf = (
    of: string,
    { theme, colourMap }: ReturnType<typeof ownTheme>,
  ): SlideContext => ({
    package: file,
    part: of,
    presentation,
    presentationPart,
    theme,
    colourMap,
    master,
    masterPart: masterPart ?? '',
    layout,
    layoutPart: layoutPart ?? '',
    get slideNumber() {
      return slide.number;
    },
    ...(watch && { watch }),
    target: (id) => deck.target(of, id),
    colour: (element, placeholder) => readColour({ theme, colourMap }, element, placeholder),
    font: (name) => themeFont(theme, name),
    picture(id) {
      const found = deck.target(of, id);
      const isThere =
        found && !found.external && (isOutside(found.target) || file.has(found.target));
      return isThere ? deck.mediaName(found.target) : undefined;
    },
    link: (element) => element && linkOf(element, of, deck),
    within,
  });
  return within(part);
}

/** The nearest of slide, layout and master that says what "text" and "background" mean. */
function colourMapOf(parts: readonly (XmlElement | undefined)[]): ReadonlyMap<string, string> {
  for (const part of parts) {
    const changed = partOf(part, 'clrMapOvr');
    const own =
      partOf(changed, 'overrideClrMapping') ??
      partOf(part, 'clrMap') ??
      // As charts write it.
      (changed?.get('tx1') === undefined ? undefined : changed);
    if (own) return new Map(own.attributes.map(({ local, value }) => [local, value]));
  }
  return USUAL_MAP;
}

const USUAL_MAP: ReadonlyMap<string, string> = new Map([
  ['tx1', 'dk1'],
  ['bg1', 'lt1'],
  ['tx2', 'dk2'],
  ['bg2', 'lt2'],
]);

const JUMPS: Readonly<Record<string, SceneLink>> = {
  nextslide: { jump: 'next' },
  previousslide: { jump: 'previous' },
  firstslide: { jump: 'first' },
  lastslide: { jump: 'last' },
  lastslideviewed: { jump: 'lastViewed' },
};

function linkOf(element: XmlElement, part: string, deck: DeckFile): SceneLink | undefined {
  const jump = /jump=(\w+)/.exec(element.get('action') ?? '')?.[1];
  if (jump) return JUMPS[jump];
  const found = deck.target(part, element.get('id', R));
  if (!found) return undefined;
  if (!found.external) {
    const slide = deck.slides.find((one) => one.part === found.target);
    return slide && { goto: slide.key };
  }
  // A deck is somebody else's: its links open pages and letters, and run nothing.
  return /^(https?|mailto):/i.test(found.target) ? { url: found.target } : undefined;
}
