// What is said of tracks, for whoever shows them elsewhere.
export { goalFacts } from './page/goalFacts.ts';
export { entryDay } from './summaries/entryText.ts';
export { measureUnitOf, targetText } from './summaries/measureText.ts';
export { rhythmText } from './summaries/rhythmText.ts';
export { trackLine } from './summaries/trackLine.ts';
export { dayText, joined, kmText, listText, percentText } from './summaries/written.ts';
