const WORDS_A_MINUTE = 140;

export const wordsIn = (text: string): number => text.match(/\S+/g)?.length ?? 0;

/** How long it takes to say so many words, as "30 s" or "1 min 05". */
export function speakingTime(words: number): string {
  const seconds = Math.round((words / WORDS_A_MINUTE) * 60);
  if (seconds < 60) return `${seconds} s`;
  return `${Math.floor(seconds / 60)} min ${String(seconds % 60).padStart(2, '0')}`;
}
