import { recordIn } from '../../../lessons/kinds/members.ts';
import { resolveColorTokens, resolveThemeRef } from '../../../themes/findTheme.ts';
import { NEUTRAL, NEUTRAL_NAME } from './drawForms.ts';
import type { IconOutline, ResolvedMediaBag } from './mediaBag.ts';
import type { PlacingOptions } from './sheet.ts';

/** What makes decks of compositions, as it is loaded in a page or the service. */
export interface PlacingEngine<Deck> {
  CrdtPresentation: {
    compositionNeeds: (json: string, options: string) => string;
    fromComposition: (json: string, bag: ResolvedMediaBag, options: string) => Deck;
  };
  ResolvedMediaBag: new () => ResolvedMediaBag;
}

type Found<Value> = Value | undefined | null | Promise<Value | undefined | null>;

/** By the address that the composition names; `ext` is the ending of its name. */
export type ImageResolver = (address: string) => Found<{ bytes: Uint8Array; ext: string }>;
export type IconResolver = (name: string) => Found<IconOutline>;

/** Fetches what a composition needs, and makes a deck of it. Throws what the engine throws. */
export async function placeCompositionInEngine<Deck extends { placementWarnings: () => string[] }>(
  composition: unknown,
  { CrdtPresentation, ResolvedMediaBag: Bag }: PlacingEngine<Deck>,
  imageResolver?: ImageResolver,
  { iconResolver, ...options }: Partial<PlacingOptions> & { iconResolver?: IconResolver } = {},
): Promise<{ presentation: Deck; warnings: string[] }> {
  const { imageRef = false, interactive = false, templatePlaceholders = false } = options;
  const json = JSON.stringify(themed(recordIn(composition)));
  const written = JSON.stringify({ imageRef, interactive, templatePlaceholders });
  const glyphs = compositionGlyphs(composition);
  const unresolved: string[] = [];
  const bag = new Bag();
  try {
    for (const { kind, name, key } of needsIn(CrdtPresentation.compositionNeeds(json, written))) {
      if (kind === 'icon') {
        const found = glyphs.get(name) ?? (await iconResolver?.(name));
        if (!found) unresolved.push(name);
        const { body, view } = found ?? NEUTRAL;
        bag.resolveOutline(key, body, view || 24);
      } else {
        // A slide is shown without what cannot be had.
        const found = await imageResolver?.(key);
        if (found) bag.resolve(key, found.bytes, found.ext);
      }
    }
    const presentation = CrdtPresentation.fromComposition(json, bag, written);
    const icons = unresolved.map(
      (name) => `icon "${name}" names no glyph: drawn as the neutral "${NEUTRAL_NAME}"`,
    );
    return { presentation, warnings: [...icons, ...presentation.placementWarnings()] };
  } finally {
    bag.free();
  }
}

function needsIn(json: string): { kind: string; name: string; key: string }[] {
  const needs: unknown = JSON.parse(json);
  return (Array.isArray(needs) ? needs : []).map(recordIn).map(({ kind, name, key }) => {
    return { kind: String(kind), name: String(name ?? ''), key: String(key) };
  });
}

/** With the colours of its design in the place of their names. */
function themed(composition: Readonly<Record<string, unknown>>): unknown {
  const { visual_style: style, palette_id: palette } = composition;
  const paletteId = typeof palette === 'string' ? palette : undefined;
  const id = typeof style === 'string' ? style : recordIn(style)['id'];
  const isOwn = recordIn(style)['colors'] !== undefined;
  const theme = typeof id === 'string' && !isOwn ? resolveThemeRef(id, paletteId) : undefined;
  return theme
    ? { ...recordIn(resolveColorTokens(composition, theme)), visual_style: theme }
    : composition;
}

/** The icons that a composition brings along itself, by their names. */
export function compositionGlyphs(composition: unknown): Map<string, IconOutline> {
  const glyphs = new Map<string, IconOutline>();
  const walk = (value: unknown): void => {
    if (typeof value !== 'object' || value === null) return;
    const { type, props } = recordIn(value);
    const { icon, glyph } = recordIn(props);
    const { body, width, height } = recordIn(glyph);
    if (type === 'icon' && typeof icon === 'string' && typeof body === 'string' && body !== '') {
      glyphs.set(icon, { body, view: Math.max(Number(width) || 24, Number(height) || 24) });
    }
    for (const one of Object.values(value)) walk(one);
  };
  walk(recordIn(composition)['slides']);
  return glyphs;
}
