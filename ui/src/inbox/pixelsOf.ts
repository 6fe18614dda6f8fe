/** The pixels of a CSS length that is written in rem or in pixels. */
export function pixelsOf(length: string): number {
  const number = parseFloat(length);
  return length.trim().endsWith('rem') ? number * 16 : number;
}
