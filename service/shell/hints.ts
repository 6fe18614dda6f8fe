const NOTHING_INSTALLED =
  'Nothing can be installed here. Python has its standard library, and js-exec runs JavaScript.';

/** What models expect of a shell and do not find in this one, by what it says then: what to take instead. */
const INSTEAD: readonly (readonly [RegExp, string])[] = [
  [/\b(?:pip3?|npm|npx|yarn|apt|apt-get|brew): command not found/, NOTHING_INSTALLED],
  [/No module named '_?sqlite3'/, 'Take the program sqlite3 instead of the module.'],
  [/No module named '(?!_?sqlite3)/, NOTHING_INSTALLED],
  [/\bunzip: command not found/, 'Take Python: python3 -m zipfile -e FILE.zip FOLDER'],
  [/\bzip: command not found/, 'Take Python: python3 -m zipfile -c FILE.zip FILES'],
  [/\bwget: command not found/, 'Take curl: curl -o FILE ADDRESS'],
  [/\bsudo: command not found/, 'Nobody needs more rights here: leave sudo out.'],
  [
    /near "\.": syntax error/,
    'sqlite3 has no commands that begin with a dot. Tables stand in sqlite_master. To import a CSV file, print INSERT lines with Python and pipe them into sqlite3; xan reads it without a database.',
  ],
  [/output size exceeded/, 'Print less, or write it into a file.'],
  [/command not found/, 'The programs that are there: ls /usr/bin'],
];

/** The first one that fits. */
export function hintFor(said: string): string | undefined {
  return INSTEAD.find(([sign]) => sign.test(said))?.[1];
}
