import { placeComposition } from '@dovrane/engines/deck/composition/placing/placeComposition.ts';
import { everyKind } from '@dovrane/engines/deck/composition/samples/everyKind.ts';
import { median, type Topic } from './figures.ts';

const SLIDES = 60;
const ROUNDS = 7;

/** How soon a presentation that was laid out as objects is a deck. */
const placing: Topic = async () => {
  const slides = Array.from({ length: SLIDES }, (_, at) => ({ ...everyKind, id: `s${at}` }));
  const json = JSON.stringify({ slides });
  const times = Array.from({ length: ROUNDS }, () => {
    const begun = performance.now();
    placeComposition(json, undefined, { interactive: true, templatePlaceholders: true });
    return performance.now() - begun;
  });
  const objects = SLIDES * everyKind.objects.length;
  return [
    { name: `${SLIDES} slides of ${objects} objects`, value: median(times), unit: 'ms', goal: 300 },
  ];
};
export default placing;
