import { expect, it } from 'vitest';
import { editRuns } from './editRuns.ts';

it('gives what was typed to the run before it, and takes away what is gone', () => {
  const runs = [{ text: 'One ' }, { text: 'two' }, { text: ' three' }];
  const cases: [value: string, texts: string[]][] = [
    ['One new two three', ['One new ', 'two', ' three']],
    ['One twos three', ['One ', 'twos', ' three']],
    ['O three', ['O', ' three']],
    ['One two three!', ['One ', 'two', ' three!']],
    ['Some two three', ['Some ', 'two', ' three']],
    ['', ['']],
  ];
  for (const [value, texts] of cases) {
    expect(
      editRuns(runs, value).map(({ text }) => text),
      value,
    ).toEqual(texts);
  }
});
