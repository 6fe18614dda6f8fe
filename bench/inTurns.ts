import { median } from './figures.ts';

const ROUNDS = 41;

/** What both take, in turns, so that whatever else this computer does slows both. */
export async function inTurns(few: () => unknown, many: () => unknown) {
  const times = { few: [] as number[], many: [] as number[] };
  for (let round = 0; round < ROUNDS; round += 1) {
    times.few.push(await timeOf(few));
    times.many.push(await timeOf(many));
  }
  return { few: median(times.few), many: median(times.many) };
}

async function timeOf(act: () => unknown): Promise<number> {
  const begun = performance.now();
  await act();
  return performance.now() - begun;
}
