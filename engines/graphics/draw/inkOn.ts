/** The colour of letters on a ground of their own: that of their text, unless they could hardly be seen there. */
export function inkOn(ground: string | undefined, ink: string): string {
  const [below, above] = [lightnessOf(ground), lightnessOf(ink)];
  if (below === undefined || above === undefined || Math.abs(below - above) > 0.35) return ink;
  return below > 0.5 ? '#1f2937' : '#ffffff';
}

/** From 0 to 1; nothing for colours that are written in other ways. */
function lightnessOf(colour = ''): number | undefined {
  const name = colour.trim().toLowerCase();
  const digits =
    { white: 'fff', black: '000' }[name] ?? /^#([\da-f]{3}|[\da-f]{6})$/.exec(name)?.[1];
  if (digits === undefined) return undefined;
  const code = Number.parseInt(digits.length === 3 ? digits.replace(/./g, '$&$&') : digits, 16);
  return (0.299 * (code >> 16) + 0.587 * ((code >> 8) & 255) + 0.114 * (code & 255)) / 255;
}
