import { keptAnswer } from '#lib/loading/keptAnswer.ts';

const SHOWN = 4;

/** The files that the person opened last. Nobody tells when one is opened: whoever comes back to them forgets these first. */
export const knownRecents = keptAnswer(
  ['library.changed'],
  async (bridge) => (await bridge.invoke('library:recents', { limit: SHOWN })).items,
);
