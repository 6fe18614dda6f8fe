import type { Scenario } from '../../../area/scenario.ts';

const MARKS = `pupil;marks
Ada;5.5
Ben;4
Cleo;5
`;

/** Sums up a table by a command. */
export const sumsTable: Scenario = {
  name: 'sumsTable',
  title: 'Sums up a table by a command',
  steps: [
    {
      does: 'use',
      tool: 'write',
      words: 'Writes the marks down',
      with: { path: 'marks.csv', text: MARKS },
    },
    {
      does: 'use',
      tool: 'bash',
      words: 'Counts them, and takes the average',
      keeps: 'sum',
      with: {
        command: `awk -F';' 'NR > 1 { sum += $2; n += 1 } END { printf "%d marks, %.2f on average", n, sum / n }' marks.csv`,
      },
    },
    { does: 'say', words: 'The table has {{sum}}.' },
  ],
};

const LETTERS = /“([\p{L}\p{N} ]+)” (?:by|to|with|→) “([\p{L}\p{N} ]+)”/u;

/** Corrects a word in a repository whose address stands in the request: "… replace “nonn” by “noon” in https://…". */
export const mendsWord: Scenario = {
  name: 'mendsWord',
  title: 'Corrects a word in a repository',
  reads({ address = '', text }) {
    const [, wrong = '', right = ''] = LETTERS.exec(text) ?? [];
    // It becomes part of a command.
    const isPlain = /^https:\/\/[\w.:/~-]+$/.test(address);
    return { wrong, right, address: wrong && isPlain ? address : '' };
  },
  steps: [
    {
      does: 'use',
      tool: 'bash',
      when: 'address',
      keeps: 'pushed',
      words: 'Corrects the word, and pushes that',
      with: {
        command: `git clone {{address}} repository && cd repository && grep -rl "{{wrong}}" . | xargs sed -i "s/{{wrong}}/{{right}}/g" && git commit -am "Write {{right}}" && git push`,
      },
    },
    { does: 'say', when: 'pushed', words: 'It says “{{right}}” there now.' },
    {
      does: 'say',
      when: 'address',
      unless: 'pushed',
      words: 'I could not change the repository.',
    },
    {
      does: 'say',
      unless: 'address',
      words: 'Tell me which word to replace by which other one, and the address of the repository.',
    },
  ],
};
