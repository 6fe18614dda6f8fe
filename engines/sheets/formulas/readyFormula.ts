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

/** Within a table, its columns may stand without its name: "[Sum]" and "[@Sum]". The formula with that name. */
export function withTableName(formula: string, table: string): string {
  let named = '';
  for (const [part, own] of formula.matchAll(COLUMNS)) {
    const inner = own?.slice(1, -1) ?? '';
    const ofRow = inner.startsWith('@') && inner.slice(1).replace(/^\[(.*)\]$/s, '$1');
    if (own === undefined) named += part;
    else named += ofRow ? `${table}[[#This Row],[${ofRow}]]` : table + own;
  }
  return named;
}

/** Texts, names of sheets and files, and tables that have their names; then what has none. */
const COLUMNS =
  /"(?:[^"]|"")*"|'(?:[^']|'')*'!|\[\d+\][^\s!]*!|[\w.\\\u0080-\uffff]+(?:\[(?:'.|[^'[\]]|\[(?:'.|[^'[\]])*\])*\])?|(\[(?:'.|[^'[\]]|\[(?:'.|[^'[\]])*\])*\])|[^]/g;

/** Those that name other files, whose values only the program that wrote the file had. */
export const isFromOutside = (formula: string): boolean =>
  /(?:^|[^\w\]])'?(?:[^'[\]()]*[\\/])?\[\d+\]/.test(formula) ||
  /\bGETPIVOTDATA\s*\(/i.test(formula);
