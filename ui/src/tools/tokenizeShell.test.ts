import { expect, test } from 'vitest';
import { tokenizeShell } from './tokenizeShell.ts';

/** `kind:text` of each token that is not a space, to read the cases at a glance. */
const said = (command: string) =>
  tokenizeShell(command)
    .filter(({ kind }) => kind !== 'space')
    .map(({ kind, text }) => `${kind}:${text}`);

test.each([
  ['npm run build', ['program:npm', 'word:run', 'word:build']],
  ['FOO=1 make -j4 all', ['variable:FOO=1', 'program:make', 'option:-j4', 'word:all']],
  [
    'cd src && ls | wc -l',
    [
      'program:cd',
      'word:src',
      'operator:&&',
      'program:ls',
      'operator:|',
      'program:wc',
      'option:-l',
    ],
  ],
  [
    'sudo timeout 5 make x',
    ['program:sudo', 'program:timeout', 'word:5', 'program:make', 'word:x'],
  ],
  [
    'if test -f a; then rm a; fi',
    [
      'program:if',
      'program:test',
      'option:-f',
      'word:a',
      'operator:;',
      'program:then',
      'program:rm',
      'word:a',
      'operator:;',
      'program:fi',
    ],
  ],
  [
    'make >out.txt 2>&1 &',
    ['program:make', 'operator:>', 'word:out.txt', 'operator:2>&1', 'operator:&'],
  ],
  [
    'grep "a | b" \'c d\' $HOME/x',
    ['program:grep', 'string:"a | b"', "string:'c d'", 'variable:$HOME/x'],
  ],
  [
    'echo $(ls "a b" | head -1)/x y#z # why',
    ['program:echo', 'variable:$(ls "a b" | head -1)/x', 'word:y#z', 'comment:# why'],
  ],
  [
    'diff <(ls a) b',
    ['program:diff', 'operator:<(', 'program:ls', 'word:a', 'operator:)', 'word:b'],
  ],
  [
    'ls \\\n -a # note\nrm b',
    ['program:ls', 'operator:\\', 'option:-a', 'comment:# note', 'program:rm', 'word:b'],
  ],
  ['echo it\\ is "open', ['program:echo', 'word:it\\ is', 'string:"open']],
])('%j', (command, tokens) => {
  expect(said(command)).toEqual(tokens);
});

test('spaces and words that follow each other are one token', () => {
  expect(tokenizeShell('ls \\\n  a')).toEqual([
    { kind: 'program', text: 'ls' },
    { kind: 'space', text: ' ' },
    { kind: 'operator', text: '\\' },
    { kind: 'space', text: '\n  ' },
    { kind: 'word', text: 'a' },
  ]);
});

test('whatever comes in comes out again, and in reasonable time', () => {
  const pieces = [
    '\\',
    '"',
    "'",
    '`',
    '$(',
    '${',
    '(',
    ')',
    '}',
    '<',
    '>',
    '&',
    '|',
    ';',
    '\n',
    '\r',
    ' ',
    'a',
    '#',
    '1',
    '\u00A0',
    '=',
  ];
  let seed = 7;
  const next = () => (seed = (seed * 48271) % 2147483647);
  for (let run = 0; run < 2000; run += 1) {
    const command = Array.from({ length: next() % 30 }, () => pieces[next() % pieces.length]).join(
      '',
    );
    expect(
      tokenizeShell(command)
        .map(({ text }) => text)
        .join(''),
    ).toBe(command);
  }
  const long = '$('.repeat(50_000);
  expect(tokenizeShell(long)).toHaveLength(1);
});
