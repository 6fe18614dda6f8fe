/** A name from elsewhere, short and without signs that would mean something in a request. */
export function cleanPresetText(text: string, max: number): string {
  const clean = text
    .replace(/[\p{Cc}\p{Cf}]/gu, ' ')
    .replace(/[{}<>[\]`"«»“”\\|#*_~]/g, '')
    .replace(/\s+/g, ' ')
    .trim();
  return Array.from(clean).slice(0, max).join('').trim();
}
