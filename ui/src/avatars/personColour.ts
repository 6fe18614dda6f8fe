/** The colour of a person as it comes from outside, or nothing when it could break out of a style value. */
export function personColour(colour: string | undefined): string | undefined {
  return colour && /^[\w\s#(),.%/+-]+$/.test(colour) ? colour : undefined;
}
