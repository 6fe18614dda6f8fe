import { iconStyleOf } from '../../../icons/iconStyles.ts';
import { loadOutline } from '../../../icons/iconsInPage.ts';
import type { IconProvider, Outline } from '../../../icons/outlines.ts';
import { recordIn, textIn } from '../../../lessons/kinds/members.ts';
import { ResolvedMediaBag, type IconOutline } from './mediaBag.ts';
import { compositionNeeds, placeComposition } from './placeComposition.ts';
import {
  placeCompositionInEngine,
  type IconResolver,
  type ImageResolver,
  type PlacingEngine,
} from './placeCompositionInEngine.ts';
import type { PlacingOptions } from './sheet.ts';

/** Makes the file of a deck and does not open it, which needs less. */
const FILES: PlacingEngine<{ pptx: Uint8Array; placementWarnings: () => string[] }> = {
  CrdtPresentation: {
    compositionNeeds: (json, options) =>
      JSON.stringify(compositionNeeds(json, JSON.parse(options))),
    fromComposition(json, bag, options) {
      const { pptx, warnings } = placeComposition(json, bag, JSON.parse(options));
      return { pptx, placementWarnings: () => warnings };
    },
  },
  ResolvedMediaBag,
};

/** Finds an icon of a set as its author calls it. */
export type FindIcon = (
  provider: IconProvider,
  name: string,
  strokeWidth: number,
) => Outline | undefined | Promise<Outline | undefined>;

interface Material extends Partial<PlacingOptions> {
  /** Reads what lies beside the composition, where pictures are to be in the deck itself. */
  images?: ImageResolver | undefined;
  /** Else as pages do. */
  findIcon?: FindIcon;
}

/** The `.pptx` of a composition, with the icons of its design. Rejects for what is none. */
export async function placedFile(
  composition: unknown,
  { images, findIcon = loadOutline, ...options }: Material = {},
): Promise<{ pptx: Uint8Array; warnings: string[] }> {
  const { visual_style: style } = recordIn(composition);
  const { provider, strokeWidth } = iconStyleOf(textIn(recordIn(style)['id'], textIn(style)));
  const iconResolver: IconResolver = async (name) => {
    const found = await findIcon(provider, name, strokeWidth);
    return found && inSquare(found);
  };
  const placed = await placeCompositionInEngine(composition, FILES, images, {
    interactive: true,
    templatePlaceholders: true,
    ...options,
    iconResolver,
  });
  return { pptx: placed.presentation.pptx, warnings: placed.warnings };
}

/** Some icons are wider than high, or the other way round: these stand in the middle. */
export function inSquare({ body, width, height }: Outline): IconOutline {
  const view = Math.max(width, height);
  if (width === height) return { body, view };
  const [x, y] = [(view - width) / 2, (view - height) / 2];
  return { body: `<g transform="translate(${x} ${y})">${body}</g>`, view };
}
