/** White or black, whichever can be read on this ground; "" without one. Colours are "#" and six digits. */
export function inkOn(ground: string): string {
  if (ground === '') return '';
  const [red = 255, green = 255, blue = 255] = (ground.match(/[\da-f]{2}/gi) ?? []).map((part) =>
    Number.parseInt(part, 16),
  );
  return 0.299 * red + 0.587 * green + 0.114 * blue < 127.5 ? '#ffffff' : '#000000';
}
