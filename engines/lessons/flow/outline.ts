import type { FlowBlock, FlowSection } from './lesson.ts';

// What a table of contents says of the sections.

export interface PartPlace {
  /** The part that a section belongs to, "" when none has begun. */
  part: string;
  /** It is the first of its part. */
  opens: boolean;
}

/** A section that names no part stays in the one before it. */
export function partsOf(sections: readonly Pick<FlowSection, 'part'>[]): PartPlace[] {
  let running = '';
  return sections.map(({ part }) => {
    const opens = part !== '' && part !== running;
    if (opens) running = part;
    return { part: running, opens };
  });
}

const WORDS_A_MINUTE = 200;

export const minutesToRead = ({ blocks }: Pick<FlowSection, 'blocks'>): number =>
  minutesFor(blocks.reduce((sum, block) => sum + wordsToRead(block), 0));

export const minutesFor = (words: number): number =>
  Math.max(1, Math.round(words / WORDS_A_MINUTE));

export const wordsToRead = ({ props }: Pick<FlowBlock, 'props'>): number => wordsIn(props);

/** A text without a blank is mostly a name, a colour or an address; some scripts have none, and two signs to a word. */
function wordsIn(value: unknown): number {
  if (typeof value === 'string') {
    const signs = value.match(/[\p{sc=Han}\p{sc=Hiragana}\p{sc=Katakana}]/gu)?.length ?? 0;
    return signs / 2 + (/\s/.test(value) ? value.trim().split(/\s+/).length : 0);
  }
  if (typeof value !== 'object' || value === null) return 0;
  return Object.values(value).reduce<number>((sum, one) => sum + wordsIn(one), 0);
}
