/** Makes a colour lighter or darker: its lightness is multiplied, then raised; both are shares of 1. */
export function withLightness(colour: string, times: number, plus: number): string {
  const [red, green, blue] = channels(colour);
  const [most, least] = [Math.max(red, green, blue), Math.min(red, green, blue)];
  const old = (most + least) / 2;
  const lightness = Math.min(1, Math.max(0, old * times + plus));
  const range = (most - least) / (1 - Math.abs(2 * old - 1) || 1);
  const newRange = range * (1 - Math.abs(2 * lightness - 1));
  const scale = most === least ? 0 : newRange / (most - least);
  return [red, green, blue].map((one) => hex(lightness + (one - old) * scale)).join('');
}

/** One colour over another, of which it covers a share. */
export function mixed(colour: string, ground: string, share: number): string {
  const below = channels(ground);
  return channels(colour)
    .map((one, at) => hex(one * share + (below[at] ?? 0) * (1 - share)))
    .join('');
}

/** Letters without a colour of their own are white on such a ground. */
export function isDark(colour: string): boolean {
  const [red, green, blue] = channels(colour);
  return colour !== '' && red * 0.299 + green * 0.587 + blue * 0.114 < 0.25;
}

export const isColour = (text: string | undefined): text is string =>
  text !== undefined && /^[\da-f]{6}$/i.test(text);

function channels(colour: string): [number, number, number] {
  const code = Number.parseInt(colour, 16);
  return [(code >> 16) / 255, ((code >> 8) & 255) / 255, (code & 255) / 255];
}

const hex = (share: number) =>
  Math.round(Math.min(1, Math.max(0, share)) * 255)
    .toString(16)
    .padStart(2, '0');
