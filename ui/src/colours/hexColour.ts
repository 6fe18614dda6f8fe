const HEX = /^#[0-9a-f]{6}$/i;

export const isHexColour = (text: string): boolean => HEX.test(text);

/** The colour that is written in a field, to be stored; an empty field gives the fallback. */
export function parseHexColour(text: string, fallback: string | null = null): string | null {
  if (text === '') return fallback;
  return isHexColour(text) ? text.toLowerCase() : null;
}

/** A stored colour as a field shows it: no colour and the usual one leave the field empty. */
export function formatHexColour(colour: string | null | undefined, usual?: string): string {
  return colour == null || colour === usual ? '' : colour;
}
