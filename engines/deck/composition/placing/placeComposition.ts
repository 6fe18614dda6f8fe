import { layDesign } from '../../edit/now/designs.ts';
import { saveLearning } from '../../edit/learning/learningPart.ts';
import { digitsOf } from '../../read/colours.ts';
import { besideDeck, markFilesBeside } from '../../read/references.ts';
import { captionedShape } from '../../snapshot/slideCaptionOf.ts';
import { NAMESPACES, putXml, shapeTree } from '../../write/deckParts.ts';
import { writeDeck } from '../../write/writeDeck.ts';
import { SLIDE } from '../../write/places.ts';
import { addressOf } from '../media.ts';
import { readComposition, type Composition } from '../readComposition.ts';
import { plainOf } from '../richText.ts';
import type { CompositionSlide } from '../readSlide.ts';
import { iconKey } from './drawForms.ts';
import { drawGround } from './drawMedia.ts';
import { drawObjects } from './drawObject.ts';
import { ResolvedMediaBag } from './mediaBag.ts';
import { paintsOf } from './paints.ts';
import { allObjects, learningOf, revealedIn } from './rules.ts';
import type { PlacingOptions, Sheet } from './sheet.ts';
import { USUAL_SIZE } from './texts.ts';

/** Programs count slides from here, and links name them so. */
const FIRST_SLIDE = 256;

export interface PlacedDeck {
  /** A `.pptx`, the same bytes for the same composition. Pictures beside it are named as open decks name them. */
  pptx: Uint8Array;
  /** What could not be taken over as it was. */
  warnings: string[];
}

const NOTHING: PlacingOptions = {
  imageRef: false,
  interactive: false,
  templatePlaceholders: false,
};

/** Makes a deck of slides that somebody laid out as objects. Throws for what is no composition. */
export function placeComposition(
  json: string,
  bag = new ResolvedMediaBag(),
  options: Partial<PlacingOptions> = {},
): PlacedDeck {
  const warnings = new Set<string>();
  const tell = (warning: string) => void warnings.add(warning);
  const composition = readComposition(JSON.parse(json), tell);
  const { title, theme, canvas, slides, rest } = composition;
  const unit = SLIDE.width / canvas.w;
  const revealed = revealedIn([rest, slides]);
  const shared = { canvas, unit, theme, bag, revealed, options: { ...NOTHING, ...options } };
  const media = new Map<string, string>();
  if (rest['hud']) tell('what stands over all slides ("hud") is not there');

  const sheets: Sheet[] = [];
  let hasFilesBeside = false;
  const pptx = writeDeck({
    title,
    language: 'en',
    size: [SLIDE.width, Math.round(canvas.h * unit)],
    slides: slides.map((slide, index) => {
      const named = shared.options.templatePlaceholders ? titleOf(slide) : undefined;
      const notes = typeof slide['notes'] === 'string' ? slide['notes'] : '';
      return {
        layout: named === undefined ? 'blank' : 'titleOnly',
        notes,
        put(at) {
          const told = (warning: string) => tell(`slide ${index + 1}: ${warning}`);
          const sheet: Sheet = {
            ...shared,
            at,
            media,
            key: `${FIRST_SLIDE + index}`,
            slide: slide.id,
            paints: paintsOf(theme, told),
            objects: slide.objects,
            title: named,
            shapes: new Map(),
            blocks: new Map(),
            count: 1,
            tell: told,
          };
          sheets.push(sheet);
          const { ground, behind } = drawGround(slide, sheet);
          const tree = shapeTree(behind + drawObjects(slide.objects, sheet), ground);
          hasFilesBeside ||= tree.includes('="@');
          const xml = `<p:sld ${NAMESPACES}>${tree}<p:clrMapOvr><a:masterClrMapping/></p:clrMapOvr></p:sld>`;
          putXml(at.file, at.part, 'slide', xml);
        },
      };
    }),
    finish(file, presentationPart) {
      layDesign(file, presentationPart, designOf(composition));
      const layer = learningOf(composition, sheets);
      const isThere = Object.values(layer).some((records) => Object.keys(records).length > 0);
      if (isThere) saveLearning({ package: file, presentationPart }, file, layer);
      if (hasFilesBeside) markFilesBeside(file, presentationPart);
    },
  });
  return { pptx, warnings: [...warnings] };
}

/** What people add to the deck later looks like the rest of it. */
function designOf({ theme }: Composition) {
  const { ink } = paintsOf(theme, () => {});
  const digits = (name: string) => digitsOf(ink(`var(--dv-old-${name})`).c);
  const accents = ['primary', 'secondary', 'accent', 'success', 'error', 'text-light'];
  return {
    bg: digits('bg'),
    ink: digits('text'),
    title: digits('text'),
    accents: accents.map(digits),
    bodyFont: theme.fonts.body,
    displayFont: theme.fonts.heading,
  };
}

/** The id of the text that says what the slide is about. */
function titleOf({ objects }: CompositionSlide): string | undefined {
  const texts = objects.flatMap((one) => (one.type === 'text' && one.visible ? one : []));
  const shapes = texts.map(({ x, y, props }, id) => ({
    id,
    x,
    y,
    paras: [[{ t: plainOf(props.content), sz: props.fontSize ?? USUAL_SIZE }]],
  }));
  return texts[captionedShape(shapes) ?? -1]?.id;
}

export interface MediaNeed {
  /** Under which the bag takes it. */
  key: string;
  kind: 'icon' | 'image';
  /** Of an icon as its author wrote it, or of a file. */
  name: string;
}

/** What a composition names and does not hold itself, each once. */
export function compositionNeeds(
  json: string,
  { imageRef = false }: Partial<PlacingOptions> = {},
): MediaNeed[] {
  const { slides } = readComposition(JSON.parse(json), () => {});
  const needs = new Map<string, MediaNeed>();
  const image = (media: Parameters<typeof addressOf>[0]) => {
    const key = addressOf(media);
    const isHeld = /^data:/i.test(key) || (imageRef && besideDeck(key) !== undefined);
    if (key !== '' && !isHeld)
      needs.set(key, { key, kind: 'image', name: key.replace(/^.*\//, '') });
  };
  for (const { background, objects } of slides) {
    if (background?.variant === 'image') image(background.image);
    for (const { type, props } of allObjects(objects)) {
      if (type === 'icon' && props.icon) {
        const key = iconKey(props.icon);
        needs.set(key, { key, kind: 'icon', name: props.icon });
      } else if (type === 'image') image(props.image ?? props.src ?? props.url);
      else if (type === 'drag_drop') image(props.backgroundImage);
      else if (type === 'background') {
        if (props.variant === 'image') image(props.image);
        if (props.variant === 'pattern') image(props.pattern);
      }
    }
  }
  return [...needs.values()];
}
