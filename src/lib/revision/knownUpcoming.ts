import { keptAnswer } from '#lib/loading/keptAnswer.ts';

/** How many cards come back on which of the next days, for pages that only mention it. */
export const knownUpcoming = keptAnswer(
  ['revision.changed'],
  async (bridge) => (await bridge.invoke('revision:retention', { days: 30 })).upcoming,
);
