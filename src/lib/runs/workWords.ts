/** What pages outside of the feed call agents and their work. */
export { elapsedText } from './sentences/durationText.ts';
export { roleLabel } from './sentences/roleLabel.ts';
export { skillPhaseLabel } from './sentences/skillPhaseLabel.ts';
