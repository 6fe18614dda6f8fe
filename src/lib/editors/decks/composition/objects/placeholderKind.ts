const KINDS: readonly [kind: 'code' | 'diagram' | 'logo', words: RegExp][] = [
  ['code', /code|source/],
  [
    'diagram',
    /composant|component|rune|workspace|migration|application|dashboard|compilateur|compiler/,
  ],
  ['logo', /logo|marque|mark/],
];

/** What a picture that is not there seems to show. */
export const placeholderKind = (label: string): 'code' | 'diagram' | 'logo' | 'abstract' =>
  KINDS.find(([, words]) => words.test(label.toLowerCase()))?.[0] ?? 'abstract';
