const sentences = new Intl.Segmenter(undefined, { granularity: 'sentence' });

/** The sentences of a text, without the space around them. */
export function sentencesOf(text: string): string[] {
  return Array.from(sentences.segment(text), ({ segment }) => segment.trim()).filter(Boolean);
}
