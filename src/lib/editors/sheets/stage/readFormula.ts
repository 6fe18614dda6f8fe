import { decimalSign, wordFor } from '@dovrane/engines/sheets/cellDisplayText.ts';
import { functionName, takes } from './functionNames.ts';

/** A formula as files have it, with "="; or from where on nobody can read it. */
export type ReadFormula = { formula: string } | { slip: string };

const WORD = String.raw`[\p{L}_][\p{L}\p{N}_.]*`;
/** The first that fits counts. Functions and sheets are told by what follows their names; all else may have one. */
const KINDS = {
  space: String.raw`\s+`,
  text: String.raw`"(?:[^"]|"")*"`,
  sheet: String.raw`(?:'(?:[^']|'')+'|\[(?:\d+|'[^']+')\][\p{L}\p{N}_.\s]*|${WORD}(?::${WORD})?)!`,
  error: String.raw`#(?:NULL!|DIV\/0!|VALUE!|REF!|NAME\?|NUM!|N\/A|SPILL!|CALC!)`,
  number: String.raw`(?:\d+(?:\.\d*)?|\.\d+)(?:e[+\-]?\d+)?(?![\p{L}_])`,
  call: String.raw`${WORD}\s*\(`,
  name: String.raw`[\p{L}_$\\][\p{L}\p{N}_.$?\\]*`,
  list: String.raw`\{[^\{\}]*\}`,
  operator: String.raw`<>|<=|>=|[\-+*\/^&=<>:]`,
  sign: String.raw`[\(\)\[,;%#@]`,
};
const TOKEN = new RegExp(
  Object.entries(KINDS)
    .map(([kind, source]) => `(?<${kind}>${source})`)
    .join('|'),
  'iuy',
);

interface Open {
  /** The function whose values stand here; undefined for a bracket alone. */
  call: string | undefined;
  values: number;
}

/**
 * What somebody typed after "=", in the form of files: with commas, and functions in English. Brackets that were left open
 * are closed. Office programs refuse a whole file for a formula with a slip, so none may get there.
 */
export function readFormula(typed: string, locale: string): ReadFormula {
  const body = typed.slice(1);
  // Whoever parts values by ";" may write 1,5.
  const isApart = /;/.test(body.replaceAll(/"[^"]*"|\{[^}]*\}/g, ''));
  const hasCommas = decimalSign(locale) === ',';
  const open: Open[] = [];
  const written: string[] = [];
  let isValue = false;
  let [at, isSpaced, isNumber] = [0, false, false];
  let closed: string | undefined;
  const slip = (from = at) => ({ slip: body.slice(from).trim() || typed });

  while (at < body.length) {
    TOKEN.lastIndex = at;
    const found = TOKEN.exec(body);
    if (!found) return slip();
    const { space, text, sheet, error, number, call, name, list, operator, sign } =
      found.groups ?? {};
    let piece = found[0];
    const top = open.at(-1);
    if (space !== undefined) {
      isSpaced = true;
    } else if (sheet !== undefined) {
      if (isValue && !isSpaced) return slip();
      isValue = false;
    } else if (text ?? error ?? number ?? name ?? list) {
      // Two references side by side mean the cells that both have.
      if (isValue && !(isSpaced && name && !isNumber)) return slip();
      if (number !== undefined && hasCommas && (isApart || open.length === 0)) {
        const decimals = /^,\d+/.exec(body.slice(at + piece.length))?.[0];
        if (decimals && /^\d+$/.test(number)) piece += decimals;
      }
      if (name !== undefined) piece = truthIn(name, locale) ?? name;
      isValue = true;
      isNumber = name === undefined;
    } else if (call !== undefined) {
      if (isValue) return slip();
      open.push({ call: functionName(call.slice(0, -1).trimEnd(), locale), values: 0 });
      piece = `${open.at(-1)?.call}(`;
    } else if (operator !== undefined) {
      if (!isValue && !/^[-+]$/.test(operator)) return slip();
      isValue = false;
    } else if (sign === '[') {
      const end = closing(body, at);
      // A column of the table, with or without the name of that before it.
      if (end === undefined || (isValue && isSpaced)) return slip();
      piece = body.slice(at, end);
      isValue = true;
    } else if (sign === '(') {
      // What is given to a function that was made on the spot.
      if (isValue && closed !== 'LAMBDA') return slip();
      open.push({ call: isValue ? '' : undefined, values: 0 });
      isValue = false;
    } else if (sign === ',' || sign === ';') {
      if (!top || (top.call === undefined && !isValue)) return slip();
      top.values += 1;
      isValue = false;
      piece = ',';
    } else if (sign === ')') {
      if (!top || !isClosed(top, isValue)) return slip();
      closed = open.pop()?.call?.toUpperCase();
      isValue = true;
      isNumber = false;
    } else if (sign === '@') {
      if (isValue) return slip();
    } else if (!isValue) return slip();
    written.push(number === undefined ? piece : piece.replace(',', '.'));
    at +=
      space === undefined && number === undefined && sign !== '[' ? found[0].length : piece.length;
    if (space === undefined) isSpaced = false;
  }
  while (open.length > 0) {
    const last = open.pop();
    if (!last || !isClosed(last, isValue)) return slip(0);
    written.push(')');
    isValue = true;
  }
  return isValue ? { formula: `=${written.join('')}` } : slip(0);
}

/** From where on a typed text cannot be read as the formula that it wants to be. */
export function slipIn(typed: string, locale: string): string | undefined {
  const read = typed.startsWith('=') && typed !== '=' && readFormula(typed, locale);
  return read && 'slip' in read ? read.slip : undefined;
}

/** Whether a bracket may be closed here. The last value of a function may be left out, and some take none. */
function isClosed({ call, values }: Open, isValue: boolean): boolean {
  if (call === undefined) return isValue;
  return takes(call, values + (isValue || values > 0 ? 1 : 0));
}

function truthIn(name: string, locale: string): string | undefined {
  const upper = name.toUpperCase();
  if (upper === wordFor(true, locale)) return 'TRUE';
  return upper === wordFor(false, locale) ? 'FALSE' : undefined;
}

/** Behind the bracket that belongs to the one at a place. */
function closing(text: string, from: number): number | undefined {
  let depth = 0;
  for (let at = from; at < text.length; at += 1) {
    const sign = text.charAt(at);
    if (sign === "'") at += 1;
    else if (sign === '[') depth += 1;
    else if (sign === ']' && (depth -= 1) === 0) return at + 1;
  }
  return undefined;
}
