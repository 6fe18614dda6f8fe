export const LABELS = {
  copy: 'Copy',
  copied: 'Copied',
  copyCsv: 'Copy as CSV',
  code: 'Code',
  table: 'Table',
};

const PARTS = [
  'The old stairs were closed in **March**, after *two* winters without repair. The [report](https://example.org/stairs) names `rails.csv` as its source, and adds that nobody had asked for it before.',
  '## What was found\n\n1. The third step is loose, and moves under a foot.\n2. The rail ends **before** the landing.\n3. Water stands on `level 2` after rain.',
  'Nobody had measured the light. At noon it reaches the fourth step; from there on the wall throws its shadow, and people hold on to each other. That is the place where most of them said that they would rather turn round.',
  '- Ask the neighbours first\n- Write to the city, with the pictures\n  - the one from *January*\n  - the one with the bucket\n- Then wait',
  '```ts\nconst steps = await read("stairs.csv");\nfor (const step of steps) {\n  if (step.loose) report(step);\n}\n```',
  '> We came here every day for thirty years, and nobody counted the steps.\n\nShe laughed, and counted them again.',
  '| Step | State | Since |\n| --- | :-: | --: |\n| 1 | good | 2019 |\n| 3 | **loose** | 2024 |\n| 9 | wet | `n/a` |',
];

/** A message of three parts; code, tables, lists and the like come round in turn. */
export function mixedText(seed: number): string {
  return [0, 1, 3].map((step) => PARTS[(seed + step) % PARTS.length]).join('\n\n');
}
