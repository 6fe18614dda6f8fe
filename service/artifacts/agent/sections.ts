/** A part of a text in markdown, from its heading to the next one of its rank. */
export interface Section {
  heading: string;
  text: string;
}

const HEADING = /^## +(.+)$/m;

/** What stands before the first heading belongs to the first part. */
export function sectionsOf(markdown: string): Section[] {
  const parts = markdown.trim().split(/^(?=## )/m);
  const [first = '', second, ...rest] = parts;
  const whole = HEADING.test(first) || second === undefined ? parts : [first + second, ...rest];
  return whole.map((text) => ({ heading: HEADING.exec(text)?.[1]?.trim() ?? '', text }));
}
