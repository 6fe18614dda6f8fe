/** Outside of texts and the names of sheets. */
const PLAIN = /"(?:[^"]|"")*"|'(?:[^']|'')*'|[^"']+/g;

/** A formula as files write it, in the form that people write; `spilled` tells the range that a cell fills. */
export function readyFormula(
  formula: string,
  spilled: (ref: string) => string | undefined = () => undefined,
): string {
  return formula.replace(PLAIN, (part) => {
    if (part.startsWith('"') || part.startsWith("'") || !/_xl|ANCHORARRAY/.test(part)) return part;
    return part
      .replaceAll(/_xlfn\.SINGLE\(/g, '@(')
      .replaceAll(
        /(?:_xlfn\.)?ANCHORARRAY\((\$?[A-Z]{1,3}\$?\d+)\)/g,
        (whole, ref: string) => spilled(ref.replaceAll('$', '')) ?? whole,
      )
      .replaceAll(/_xl(?:fn|ws|pm|udf)\./g, '');
  });
}

/** Those that name other files, whose values only the program that wrote the file had. */
export const isFromOutside = (formula: string): boolean =>
  /(?:^|[^\w\]])'?(?:[^'[\]()]*[\\/])?\[\d+\]/.test(formula) ||
  /\bGETPIVOTDATA\s*\(/i.test(formula);
