export { mentionParts, type MentionPart } from './mentionParts.ts';
