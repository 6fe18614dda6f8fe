/** What a sign in a pattern stands for. */
type Wild =
  | 'any'
  /** Any text without a slash. */
  | 'name'
  /** One letter that is no slash. */
  | 'letter'
  /** Nothing, or folders with the slash behind them. */
  | 'folders';

type Matcher = (text: string) => boolean;

export const commandPattern = (pattern: string): Matcher =>
  matcherOf(pattern, /(\*+)/, () => 'any');

export const pathPattern = (pattern: string): Matcher =>
  matcherOf(pattern, /(\*\*\/|\*\*|\*|\?)/, (sign) => PATH_SIGNS[sign]);

const PATH_SIGNS: Readonly<Record<string, Wild>> = {
  '*': 'name',
  '**': 'any',
  '**/': 'folders',
  '?': 'letter',
};

/**
 * Whether a text has the form of a pattern. It goes through the text once for each part of the pattern, so that no
 * pattern takes long; a regular expression with many stars may take for ever.
 */
function matcherOf(
  pattern: string,
  signs: RegExp,
  wildOf: (sign: string) => Wild | undefined,
): Matcher {
  // Every second part is a sign.
  const parts = pattern.split(signs).flatMap((part, index) => {
    const wild = index % 2 === 1 ? wildOf(part) : undefined;
    return wild ?? (part === '' ? [] : { text: part });
  });
  const [first] = parts;
  const beginning = typeof first === 'object' ? first.text : '';
  return (text) => {
    if (!text.startsWith(beginning)) return false;
    // Each place in the text up to which the parts so far can reach.
    let reached = new Uint8Array(text.length + 1);
    reached[0] = 1;
    for (const part of parts) {
      reached =
        typeof part === 'object' ? behind(part.text, text, reached) : WAYS[part](text, reached);
    }
    return reached[text.length] === 1;
  };
}

function behind(part: string, text: string, from: Uint8Array): Uint8Array<ArrayBuffer> {
  const to = new Uint8Array(from.length);
  for (let at = from.indexOf(1); at !== -1; at = from.indexOf(1, at + 1)) {
    if (text.startsWith(part, at)) to[at + part.length] = 1;
  }
  return to;
}

const WAYS: Record<Wild, (text: string, from: Uint8Array) => Uint8Array<ArrayBuffer>> = {
  any(_, from) {
    const first = from.indexOf(1);
    const to = new Uint8Array(from.length);
    return first === -1 ? to : to.fill(1, first);
  },
  name(text, from) {
    let goesOn = false;
    return Uint8Array.from(from, (isReached, at) => {
      goesOn = isReached === 1 || (goesOn && text[at - 1] !== '/');
      return goesOn ? 1 : 0;
    });
  },
  letter: (text, from) =>
    Uint8Array.from(from, (_, at) => (from[at - 1] === 1 && text[at - 1] !== '/' ? 1 : 0)),
  folders(text, from) {
    const first = from.indexOf(1);
    return Uint8Array.from(from, (isReached, at) =>
      isReached === 1 || (first !== -1 && at > first && text[at - 1] === '/') ? 1 : 0,
    );
  },
};
