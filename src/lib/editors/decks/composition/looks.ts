import type { CompositionColour } from '@dovrane/engines/deck/composition/objects.ts';
import type { Attachment } from 'svelte/attachments';
import { resolveColorTokens } from '@dovrane/engines/themes/findTheme.ts';

type Look = CompositionColour | number | undefined;

/** Whatever could ask a stranger's host for something, also when it is written in other letters. */
const FETCHES = /\\|\b(?:url|src|image|image-set|cross-fade|element|paint)\s*\(/i;

/**
 * Gives an element the looks that a file asks for. Each property is set by itself: as one text, a value could bring
 * further ones. `picture` is an accepted address, and the only one that gets in.
 */
export function looks(
  own: Readonly<Record<string, Look>>,
  picture?: string,
): Attachment<HTMLElement | SVGElement> {
  return ({ style }) => {
    for (const [property, look] of Object.entries(own)) {
      const value = look === undefined ? '' : colourText(look);
      if (!FETCHES.test(value)) style.setProperty(property, value);
    }
    if (picture) style.setProperty('background-image', `url("${quoted(picture)}")`);
    return () => {
      for (const property of [...Object.keys(own), 'background-image']) {
        style.removeProperty(property);
      }
    };
  };
}

/** A colour as style sheets write it. */
export const colourText = (colour: CompositionColour | number) =>
  String(resolveColorTokens(colour));

export const px = (length: number | undefined) =>
  length === undefined ? undefined : `${length}px`;

/** A family of letters, with those of the theme behind it. */
export const fontOf = (family: string | undefined, rest = 'var(--dv-old-font-body)') =>
  family ? `"${family.replaceAll(/["\\\n]/g, '')}", ${rest}` : rest;

const quoted = (address: string) => address.replaceAll(/["\\\s]/g, encodeURIComponent);
