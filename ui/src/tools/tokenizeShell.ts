export type ShellKind =
  'space' | 'operator' | 'comment' | 'program' | 'option' | 'variable' | 'string' | 'word';

export interface ShellToken {
  kind: ShellKind;
  text: string;
}

/** Classes: the ink of each kind; it reads on paper and on night ground. */
export const SHELL_INK: Readonly<Record<ShellKind, string>> = {
  space: '',
  operator: 'text-texte-3',
  comment: 'text-texte-3 italic',
  program: 'font-semibold text-(--color-code-fonction)',
  option: 'text-(--color-code-cle)',
  variable: 'text-(--color-code-nombre)',
  string: 'text-(--color-code-chaine)',
  word: 'text-texte',
};

/** Cuts a shell command into tokens to colour it; together they are the command again. */
export function tokenizeShell(command: string): ShellToken[] {
  const tokens: ShellToken[] = [];
  /** A program may come next, and whether that is because a wrapper such as `sudo` went before. */
  let first = true;
  let wrapped = false;
  let at = 0;

  function take(kind: ShellKind, text: string) {
    const last = tokens.at(-1);
    if (last?.kind === kind && (kind === 'space' || kind === 'word')) last.text += text;
    else tokens.push({ kind, text });
    at += text.length;
  }

  function match(pattern: RegExp): string | undefined {
    pattern.lastIndex = at;
    return pattern.exec(command)?.[0];
  }

  while (at < command.length) {
    let text: string | undefined;
    if ((text = match(BLANKS))) {
      take('space', text);
    } else if ((text = match(CONTINUATION))) {
      take('operator', '\\');
      take('space', text.slice(1));
    } else if ((text = match(OPERATOR))) {
      take('operator', text);
    } else if ((text = match(SEPARATOR))) {
      take(text === '\n' ? 'space' : 'operator', text);
      first = true;
      wrapped = false;
    } else if ((text = match(COMMENT))) {
      take('comment', text);
    } else {
      text = command.slice(at, endOfWord(command, at));
      const kind = kindOf(text, first, wrapped);
      take(kind, text);
      if (kind === 'program') first = wrapped = WRAPPERS.has(text);
    }
  }
  return tokens;
}

const BLANKS = /[^\S\n]+/y;
const CONTINUATION = /\\\r?\n/y;
const OPERATOR = /(?:\d*|&)(?:<<<|<<-?|<>|[<>]&(?:\d+|-)?|>>|>\||[<>](?!\())|\)/y;
const SEPARATOR = /\n|&&|\|\||\|&|;;|[<>]?\(|[;&|]/y;
const COMMENT = /#.*/y;

/** After these the next word is again a program; the words of the language among them. */
const WRAPPERS = new Set(
  'sudo doas env time nice nohup exec command builtin timeout watch xargs if then elif else while until do ! {'.split(
    ' ',
  ),
);

function kindOf(word: string, first: boolean, wrapped: boolean): ShellKind {
  if (/^-./.test(word)) return 'option';
  if (first) {
    if (/^\w+\+?=/.test(word)) return 'variable';
    // Not `5` in `timeout 5 make`.
    if (!wrapped || !/^\d/.test(word)) return 'program';
  }
  if (/^['"]/.test(word)) return 'string';
  return /^[$`]/.test(word) ? 'variable' : 'word';
}

/** What lasts until its own end, whatever stands within. */
const CLOSERS: Readonly<Record<string, string>> = {
  "'": "'",
  '"': '"',
  '`': '`',
  '(': ')',
  '$(': ')',
  '${': '}',
};

/** A word ends at the first blank or operator that is neither escaped nor within quotes or a substitution. */
function endOfWord(command: string, start: number): number {
  const open: string[] = [];
  let at = start;
  while (at < command.length) {
    const within = open.at(-1);
    const char = command.charAt(at);
    const pair = command.slice(at, at + 2);
    const opener = pair in CLOSERS ? pair : char;

    if (!within && (/[\s;&|()<>]/.test(char) || /^\\\r?\n/.test(command.slice(at, at + 3)))) break;
    if (char === within) {
      open.pop();
      at += 1;
    } else if (within === "'") {
      at += 1;
    } else if (char === '\\') {
      at += 2;
    } else if (opener === pair || within !== '"') {
      const closer = CLOSERS[opener];
      if (closer) open.push(closer);
      at += opener.length;
    } else {
      at += 1;
    }
  }
  return Math.min(Math.max(at, start + 1), command.length);
}
