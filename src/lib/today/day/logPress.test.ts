import type { HabitProgress } from '@dovrane/engines/goals/records.ts';
import { expect, test } from 'vitest';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { logPress } from './logPress.ts';

const progress = (done: number) =>
  ({ method: 'habit', today: { due: true, done, quota: 3 } }) as HabitProgress;

/** A service that has these times of the day; null is out of reach. */
function serviceWith(times: number[] | null) {
  const asked: number[] = [];
  const invoke = async (_: string, { clientKey }: { clientKey: string }) => {
    if (!times) throw new Error('The line is down.');
    const time = Number(clientKey.split(':').at(-1));
    asked.push(time);
    const created = !times.includes(time);
    if (created) times.push(time);
    return {
      ok: true,
      data: { entry: { id: `${time}` }, created, progress: progress(times.length) },
    };
  };
  return { asked, bridge: { invoke } as unknown as Bridge };
}

test.each([
  ['the next time', 2, [0, 1], [2], { entryId: '2', created: true }],
  ['one that was taken after an undo', 1, [1], [1, 2], { entryId: '2', created: true }],
  ['a press whose answer was lost', 0, [0], [0], { entryId: '0', created: false }],
  ['no answer', 0, null, [], null],
])('%s is counted once', async (_, known, times, tried, outcome) => {
  const { asked, bridge } = serviceWith(times);
  const pressed = await logPress(bridge, { id: 'a', progress: progress(known) }, '2027-03-10');
  expect(asked).toEqual(tried);
  if (outcome) expect(pressed).toMatchObject(outcome);
  else expect(pressed).toBeNull();
});
