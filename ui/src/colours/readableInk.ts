/** The ink that reads best on a site's colour; a colour of the scheme has an ink of the scheme. */
export function readableInk(tint: string): string {
  const hex = /^#([\da-f]{3}|[\da-f]{6})$/i.exec(tint.trim())?.[1];
  if (!hex) return 'var(--dv-encre-teinte)';
  const luminance = luminanceOf(hex.length === 3 ? hex.replace(/./g, '$&$&') : hex);
  const withWhite = 1.05 / (luminance + 0.05);
  const withNight = (luminance + 0.05) / 0.0557;
  return withWhite >= withNight ? 'white' : 'var(--color-nuit)';
}

/** Of six hex digits, as WCAG reckons it. */
export function luminanceOf(hex: string): number {
  const [red, green, blue] = [0, 2, 4].map((at) => {
    const c = Number.parseInt(hex.slice(at, at + 2), 16) / 255;
    return c <= 0.04045 ? c / 12.92 : ((c + 0.055) / 1.055) ** 2.4;
  }) as [number, number, number];
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}
