import { isJudgedKind, type JudgedKind } from '@dovrane/engines/lessons/kinds/blockKinds.ts';

/** The kinds that have a view. Of others, players show what their shapes say. */
export type LiveKind = JudgedKind;
export const isLiveKind = (kind: string): kind is LiveKind => isJudgedKind(kind);
