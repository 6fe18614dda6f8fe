/** A colour of three or six digits for a style; nothing for what is none. */
export const colourOf = (digits: string): string | undefined =>
  /^([\da-f]{3}){1,2}$/i.test(digits) ? `#${digits}` : undefined;

/** Black or white, whichever is read more easily on a colour of three or six digits. */
export function inkOn(digits: string): '#000' | '#fff' {
  const colour = digits.length === 3 ? digits.replaceAll(/./g, '$&$&') : digits;
  const [r = 0, g = 0, b = 0] = [0, 2, 4].map((at) => {
    const share = Number.parseInt(colour.slice(at, at + 2), 16) / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  const light = 0.2126 * r + 0.7152 * g + 0.0722 * b;
  return light > 0.179 ? '#000' : '#fff';
}
