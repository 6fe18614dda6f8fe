const CHANGES_FOLDER = /^cd(?:\s|$)/;
/** The service puts such marks in the place of secrets and of long texts. */
const MARKED = /‹[^›]*›/g;
const ASSIGNMENT = /^[A-Za-z_]\w*=/;
const WORD = /^[A-Za-z][\w:.-]*$/;

/** What a command line is about: "npm test" for "cd site && CI=1 npm test -- --run". */
export function commandSummary(line: string): string | undefined {
  const piece = line
    .split(/&&|\|\||[;|]/)
    .map((one) => one.trim())
    .find((one) => one !== '' && !CHANGES_FOLDER.test(one));
  if (piece === undefined) return undefined;
  const [program, second] = piece
    .replace(MARKED, ' ')
    .split(/\s+/)
    .filter((token) => !ASSIGNMENT.test(token));
  if (!program || program.includes('‹')) return undefined;
  const base = program.slice(program.lastIndexOf('/') + 1);
  const summary = second !== undefined && WORD.test(second) ? `${base} ${second}` : base;
  return summary.slice(0, 160) || undefined;
}
