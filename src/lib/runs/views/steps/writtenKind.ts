import type { FlowRow } from '../../rules/feedRow.ts';

/** What kind of artefact a step writes, as far as its tool or its skill says. */
export function writtenKind({ toolName = '', skillId = '' }: FlowRow): string {
  const name = `${toolName} ${skillId}`;
  return KINDS.find(([words]) => words.test(name))?.[1] ?? 'page';
}

const KINDS: readonly (readonly [RegExp, string])[] = [
  [/deck|presentation|slide/i, 'deck'],
  [/document|report|lesson/i, 'document'],
  [/graphic|image|board/i, 'graphic'],
];
