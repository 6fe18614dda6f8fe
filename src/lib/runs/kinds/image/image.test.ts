import { expect, it } from 'vitest';
import { opCardOf, settleOpCard } from '../../opCards.ts';

const cardOf = (args: object) => opCardOf('picture', JSON.stringify(args), 's1', 5);

it('calls an image after the beginning of what was asked for', () => {
  expect(cardOf({ prompt: `${'a'.repeat(59)} b` })).toMatchObject({
    subject: `${'a'.repeat(59)}…`,
  });
});

it('shows the file that was made, with what was asked for before what was reported', () => {
  const call = cardOf({ prompt: 'hut', size: 'large' });
  const output = '{"path":"hut.png","size":"small"}';
  expect(call && settleOpCard(call, output, {})).toMatchObject({
    path: 'hut.png',
    size: 'large',
  });
});
