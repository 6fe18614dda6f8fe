/** As in `slideReferences.ts`, which comes with the first "@". */
const UNFINISHED = /(?<![^\s([{“"'«])@([\p{L}\p{N}_-]*)$/u;

/** What has been typed of a reference that ends at the caret; null when there is none. */
export function slideQueryAt(text: string, caret: number): string | null {
  return UNFINISHED.exec(text.slice(0, caret))?.[1]?.toLowerCase() ?? null;
}
