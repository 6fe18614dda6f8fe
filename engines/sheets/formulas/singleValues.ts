/** Functions that take a single value everywhere, so that of a range only the cell beside the formula counts. */
const SINGLE = new Set(
  (
    'ABS ACOS ACOSH ACOT ASIN ASINH ATAN ATAN2 ATANH CEILING COMBIN COS COSH DEGREES EVEN EXP FACT FLOOR INT LN LOG ' +
    'LOG10 MOD ODD POWER RADIANS ROUND ROUNDDOWN ROUNDUP SIGN SIN SINH SQRT TAN TANH TRUNC CHAR CLEAN CODE CONCATENATE ' +
    'DOLLAR EXACT FIND FIXED LEFT LEN LOWER MID PROPER REPLACE REPT RIGHT SEARCH SUBSTITUTE T TEXT TRIM UPPER VALUE NOT ' +
    'ISBLANK ISERR ISERROR ISLOGICAL ISNA ISNONTEXT ISNUMBER ISTEXT DATE DAY HOUR MINUTE MONTH SECOND TIME WEEKDAY YEAR ' +
    'PMT PV FV NPER RATE TIMEVALUE DATEVALUE'
  ).split(' '),
);
/** The same, but for one of their arguments alone, counted from 0. */
const SINGLE_AT = new Map([
  ['IF', 0],
  ['VLOOKUP', 0],
  ['HLOOKUP', 0],
  ['MATCH', 0],
  ['COUNTIF', 1],
  ['SUMIF', 1],
]);
/** They go through whole ranges, also in what is calculated within them. */
const WHOLE = new Set(
  'SUMPRODUCT MMULT LOOKUP TRANSPOSE FREQUENCY MINVERSE MDETERM INDEX AGGREGATE FILTER SORT UNIQUE SEQUENCE LET LAMBDA XLOOKUP XMATCH TAKE'.split(
    ' ',
  ),
);

const TOKEN =
  /"(?:[^"]|"")*"|((?:(?:'(?:[^']|'')*'|[\w.\u0080-\uffff]+)!)?(?:\$?[A-Z]{1,3}\$?\d+:\$?[A-Z]{1,3}\$?\d+|\$?[A-Z]{1,3}:\$?[A-Z]{1,3}|\$?\d+:\$?\d+)(?![\w(.!:]))|'(?:[^']|'')*'!?|([A-Za-z_][\w.]*)\(|[\w.$\u0080-\uffff]+!?|<>|<=|>=|\s+|[\s\S]/g;

const OPERATOR = /^(?:[-+*/^&=<>%]|<>|<=|>=)$/;

interface Level {
  name: string;
  argument: number;
}

/**
 * In formulas of the old kind, a range where one value belongs means the cell of it that stands in the row or the column of
 * the formula. Newer ones write "@" there.
 */
export function withSingleValues(formula: string): string {
  if (!formula.includes(':')) return formula;
  const tokens = Array.from(formula.matchAll(TOKEN), ([text, range, call]) => ({
    text,
    range,
    call,
  }));
  const open: Level[] = [];
  const isBlank = (at: number) => /^\s+$/.test(tokens[at]?.text ?? 'x');
  const near = (at: number, step: 1 | -1): string => {
    let next = at + step;
    while (isBlank(next)) next += step;
    return tokens[next]?.text ?? '';
  };
  return tokens
    .map(({ text, range, call }, at) => {
      const level = open.at(-1);
      if (call !== undefined) open.push({ name: call.toUpperCase(), argument: 0 });
      else if (text === '(') open.push({ name: '', argument: 0 });
      else if (text === ')') open.pop();
      else if (text === ',' && level) level.argument += 1;
      if (range === undefined || open.some(({ name }) => WHOLE.has(name))) return text;
      const [before, after] = [near(at, -1), near(at, 1)];
      // Next to another one it is an intersection, and "@" may stand there already.
      if (before === '@' || before === ':' || after === ':' || isBlank(at + 1)) return text;
      const isOperand = OPERATOR.test(before) || OPERATOR.test(after) || tokens.length === 1;
      const { name = '', argument = 0 } = level ?? {};
      const isSingle = SINGLE.has(name) || SINGLE_AT.get(name) === argument;
      return isOperand || isSingle ? `@${text}` : text;
    })
    .join('');
}
