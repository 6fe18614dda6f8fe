/** Files write some letters by their numbers, such as `_x000D_`. */
const NUMBERED = /_x([\dA-F]{4})_/gi;

export const readText = (written: string): string =>
  written.includes('_x')
    ? written.replace(NUMBERED, (_, hex: string) => String.fromCharCode(Number.parseInt(hex, 16)))
    : written;

/** What looks like such a number in a text is kept apart from one, and so are letters that XML cannot hold. */
export const writtenText = (text: string): string =>
  text
    .replace(NUMBERED, (whole) => `_x005F${whole}`)
    // eslint-disable-next-line no-control-regex -- exactly these
    .replace(/[\0-\x08\x0b\x0c\x0e-\x1f\r]/g, (sign) => {
      const hex = sign.charCodeAt(0).toString(16).toUpperCase().padStart(4, '0');
      return `_x${hex}_`;
    });
