/** The ink that reads best on a site's colour; a colour of the scheme has an ink of the scheme. */
export function readableInk(tint: string): string {
  const hex = /^#([\da-f]{3}|[\da-f]{6})$/i.exec(tint.trim())?.[1];
  if (!hex) return 'var(--dv-encre-teinte)';
  const luminance = luminanceOf(hex.length === 3 ? hex.replace(/./g, '$&$&') : hex);
  const withWhite = 1.05 / (luminance + 0.05);
  const withNight = (luminance + 0.05) / 0.0557;
  return withWhite >= withNight ? 'white' : 'var(--color-nuit)';
}

/** Between these, neither a light ink nor a dark one can be read well. */
const MIDDLE = { from: 0.179, to: 0.201 };

/** The colour as ground for words: a shade darker where no ink could be read on it. It is "#" and six digits. */
export function readableGround(colour: string): string {
  const hex = /^#([\da-f]{6})$/i.exec(colour)?.[1];
  const luminance = hex ? luminanceOf(hex) : 0;
  if (!hex || luminance <= MIDDLE.from || luminance >= MIDDLE.to) return colour;
  const share = ((0.97 * MIDDLE.from) / luminance) ** (1 / 2.4);
  const darker = (digits: string) => Math.floor(Number.parseInt(digits, 16) * share);
  return `#${hex.replace(/../g, (digits) => darker(digits).toString(16).padStart(2, '0'))}`;
}

/** Of six hex digits, as WCAG reckons it. */
export function luminanceOf(hex: string): number {
  const [red, green, blue] = [0, 2, 4].map((at) => {
    const c = Number.parseInt(hex.slice(at, at + 2), 16) / 255;
    return c <= 0.04045 ? c / 12.92 : ((c + 0.055) / 1.055) ** 2.4;
  }) as [number, number, number];
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}
