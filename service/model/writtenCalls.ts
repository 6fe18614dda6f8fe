import { jsonIn } from '#lib/core/jsonIn.ts';

/** What a tool takes, as JSON Schema; undefined where there is no such tool. */
export type SchemaOf = (name: string) => object | undefined;

export interface WrittenCall {
  name: string;
  /** JSON, as far as it was written. */
  json: string;
}

interface Told {
  text(words: string): void;
  /** A call, again and again while its beginning is written; the last time it `isWhole`. */
  call(call: WrittenCall, isWhole: boolean): void;
}

/** How calls begin and end that are written in the text. In a fence, only a tool's name tells them from an example. */
const FORMS = [
  { opens: /^<tool_call>\s*[{<]/, closes: /<\/tool_call>/ },
  {
    opens: /^```\w*[ \t]*\n\s*<tool_call>\s*(?:\{\s*"name"\s*:\s*"|<function=)([^">\s]+)[">]/,
    closes: /<\/tool_call>\s*```/,
  },
  { opens: /^```\w*[ \t]*\n\s*\{\s*"name"\s*:\s*"([^"\s]+)"/, closes: /\n\s*```/ },
];
const TAG = [...'<tool_call>', '\\s*'];
const FENCE = [...'```', '\\w*', '[ \\t]*', '\\n', '\\s*'];
const NAME = ['\\{', '\\s*', ...'"name"', '\\s*', ':', '\\s*', '"', '[^"\\s]*'];
const FUNCTION = [...'<function=', '[^>\\s]*'];
const MAY_OPEN = [
  TAG,
  [...FENCE, ...TAG, ...NAME],
  [...FENCE, ...TAG, ...FUNCTION],
  [...FENCE, ...NAME],
].map((parts) => new RegExp(`^${parts.reduceRight((rest, part) => `${part}(?:${rest})?`, '')}$`));
/** More letters than stand between the parts of an ending. */
const LONGEST_END = 40;
/** In letters. What is to be told of a call while it is written stands there. */
const BEGINNING = 1_000;

/**
 * Tells the calls that some models write into their text from the text itself. It comes in pieces, so what
 * may become a call is held back. Whatever a model says after its calls it has made up, since it doesn't
 * know their results: there the answer ends.
 */
export function splitCalls(tell: Told, schemaOf: SchemaOf, mostLetters: number) {
  /** What is not told yet, after the last letter that is. */
  let held = '\n';
  let isQuoting = false;
  let open: { closes: RegExp; text: string; end: string } | undefined;
  let hasCalled = false;
  let isOver = false;

  const isOpened = (opening: RegExpExecArray | null) =>
    opening !== null && (opening[1] === undefined || schemaOf(opening[1]) !== undefined);

  const sayTo = (end: number) => {
    const words = held.slice(1, end);
    held = held.slice(end - 1);
    if (!hasCalled) tell.text(words);
    else if (words.trim() !== '') isOver = true;
  };

  const endCall = (text: string) => {
    open = undefined;
    const calls = callsIn(text, schemaOf);
    for (const call of calls ?? []) tell.call(call, true);
    if (calls) hasCalled = true;
    else tell.text(text);
  };

  const takeCall = (words: string) => {
    if (!open) return;
    open.text += words;
    const last = open.end + words;
    open.end = last.slice(-LONGEST_END);
    const { text } = open;
    const end = open.closes.exec(last);
    if (end) {
      const after = last.slice(end.index + end[0].length);
      endCall(text.slice(0, text.length - after.length));
      take(after);
    } else if (text.length > mostLetters) {
      endCall(text.slice(0, BEGINNING));
      isOver = true;
    } else if (text.length < BEGINNING) {
      const begun = brokenCall(text);
      if (begun && schemaOf(begun.name)) tell.call(begun, false);
    }
  };

  const take = (words: string) => {
    if (isOver) return;
    if (open) {
      takeCall(words);
      return;
    }
    held += words;
    const signs = /(?<=\n)`|</g;
    signs.lastIndex = 1;
    for (let sign = signs.exec(held); sign; sign = signs.exec(held)) {
      const rest = held.slice(sign.index);
      const form = isQuoting ? undefined : FORMS.find(({ opens }) => isOpened(opens.exec(rest)));
      if (form) {
        sayTo(sign.index);
        held = '\n';
        open = { closes: form.closes, text: '', end: '' };
        takeCall(rest);
        return;
      }
      const may = isQuoting ? /^`{1,2}$/.test(rest) : MAY_OPEN.some((one) => one.test(rest));
      if (may) {
        sayTo(sign.index);
        return;
      }
      if (rest.startsWith('```')) isQuoting = !isQuoting;
    }
    sayTo(held.length);
  };

  return {
    take,
    /** All is said, also when more comes. */
    get isOver() {
      return isOver;
    },
    end() {
      // Some leave out the end of the last call.
      if (open) endCall(open.text);
      sayTo(held.length);
    },
  };
}

/** Undefined where the text is something else. */
function callsIn(text: string, schemaOf: SchemaOf): WrittenCall[] | undefined {
  const calls = text
    .replace(/^```.*\n|\n\s*```$/g, '')
    .split(/<\/?tool_call>/)
    .filter((part) => part.trim() !== '')
    .map((part) => callIn(part, schemaOf));
  const known = calls.filter((call) => call !== undefined);
  return known.length < calls.length || known.length === 0 ? undefined : known;
}

function callIn(text: string, schemaOf: SchemaOf): WrittenCall | undefined {
  const name = /^\s*<function=([^>\s]+)>/.exec(text)?.[1];
  if (name !== undefined) return { name, json: JSON.stringify(parametersIn(text, schemaOf(name))) };
  const { name: called, arguments: args, parameters = args } = Object(jsonIn(text));
  if (typeof called !== 'string' || parameters === undefined) return brokenCall(text);
  const json = typeof parameters === 'string' ? parameters : JSON.stringify(parameters);
  return { name: called, json };
}

/** Whoever gets the half arguments says what is wrong with them. */
function brokenCall(text: string): WrittenCall | undefined {
  const [, name, json = ''] =
    /\{\s*"name"\s*:\s*"([^"]+)"\s*,\s*"(?:arguments|parameters)"\s*:\s*([^]*)$/.exec(text) ?? [];
  return name === undefined ? undefined : { name, json };
}

/** Between tags everything is text: the tool says what is more. */
function parametersIn(text: string, schema: object | undefined): Record<string, unknown> {
  const { properties } = Object(schema);
  const parameters = text.matchAll(/<parameter=([^>\s]+)>\n?([^]*?)\n?<\/parameter>/g);
  return Object.fromEntries(
    Array.from(parameters, ([, name = '', value = '']) => {
      const isText = Object(Object(properties)[name]).type === 'string';
      return [name, isText ? value : (jsonIn(value) ?? value)];
    }),
  );
}
