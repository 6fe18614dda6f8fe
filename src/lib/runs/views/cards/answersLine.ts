/** What a person answered, in a line: a word, several, or one for each question. */
export function answersLine(answers: unknown): string {
  if (typeof answers === 'string') return answers.trim();
  if (typeof answers === 'number') return String(answers);
  if (typeof answers !== 'object' || answers === null) return '';
  return Object.values(answers).map(answersLine).filter(Boolean).join(', ');
}
