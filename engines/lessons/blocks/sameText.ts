/** A text as it is compared: phones write other apostrophes, hyphens and blanks than keyboards, and accents in two signs. */
export const comparable = (text: string): string =>
  text
    .normalize('NFC')
    .replaceAll(/[‘’‛ʼ′´`＇]/g, "'")
    .replaceAll(/[\p{Pd}−]/gu, '-')
    .replaceAll(/\s/g, ' ')
    .trim();

/** Whether somebody has written what was asked for. Capitals count only when that is said. */
export function isSameText(written: string, wanted: string, caseSensitive = false): boolean {
  const [one, other] = [comparable(written), comparable(wanted)];
  return one === other || (!caseSensitive && one.toLowerCase() === other.toLowerCase());
}
