/** A page that nobody can read yet, for as long as a card waits for its picture: a dark band, and lines below it. */
export function placeholderThumbnail(band: number, lines: number): string {
  const box = (x: number, y: number, w: number, h: number, fill: string, round = 0) =>
    `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${round}" fill="${fill}"/>`;
  const drawn = [
    box(0, 0, 320, 200, '#f7f4ef'),
    box(0, 0, 320, band, '#3a3632'),
    box(24, band / 2 - 7, 104, 14, '#f0ebe3', 7),
    ...Array.from({ length: lines }, (_, line) =>
      box(24, band + 24 + 24 * line, line % 2 === 0 ? 272 : 216, 10, '#d9d4cc', 5),
    ),
  ];
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="320" height="200" viewBox="0 0 320 200">${drawn.join('')}</svg>`;
  return `data:image/svg+xml,${encodeURIComponent(svg)}`;
}
