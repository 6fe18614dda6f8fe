export { contentLang } from './contentLang.ts';
export { cycleIndex } from './cycleIndex.ts';
export { getTitleFormat, setTitleFormat, setTitleSuffix } from './documentTitle.ts';
export { foldDiacritics } from './foldDiacritics.ts';
export { initialsOf } from './initialsOf.ts';
export { matchParts } from './matchParts.ts';
export type { TextPart } from './matchParts.ts';
