/** What became of the answer to a check. */
export type KcState = 'idle' | 'submitted-correct' | 'submitted-partial' | 'submitted-wrong';

/** An answer is right when all of its parts are. Where nothing was asked, nothing is wrong. */
export function stateOf(parts: readonly boolean[]): KcState {
  if (parts.every(Boolean)) return 'submitted-correct';
  return parts.some(Boolean) ? 'submitted-partial' : 'submitted-wrong';
}
