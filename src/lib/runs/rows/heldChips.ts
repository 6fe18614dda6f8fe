import type { AssistantRow, ChipRow, StreamRow } from '../rules/feedRow.ts';

export interface HeldChips {
  /** By the id of the answer, or of what is written. */
  byAnswer: ReadonlyMap<string, readonly ChipRow[]>;
  /** The ids of all of them. */
  held: ReadonlySet<string>;
}

/**
 * The answer of a run shows the links that the run made before it. Until it is there, what the run
 * writes last shows them, so that they stand where they stay.
 */
export function holdChipsInAnswers(
  chips: Iterable<ChipRow>,
  answers: Iterable<AssistantRow | StreamRow>,
): HeldChips {
  const latest = new Map<string, AssistantRow | StreamRow>();
  for (const answer of answers) {
    if (!answer.runId || (answer.kind === 'assistant' && answer.variant !== 'result')) continue;
    const before = latest.get(answer.runId);
    const isLater = !before || answer.timestamp >= before.timestamp;
    const isSame = !before || answer.kind === before.kind;
    if (isSame ? isLater : answer.kind === 'assistant') latest.set(answer.runId, answer);
  }
  const byAnswer = new Map<string, ChipRow[]>();
  const held = new Set<string>();
  for (const chip of chips) {
    const answer = chip.runId ? latest.get(chip.runId) : undefined;
    if (!answer || answer.timestamp < chip.timestamp) continue;
    held.add(chip.id);
    const own = byAnswer.get(answer.id);
    if (own) own.push(chip);
    else byAnswer.set(answer.id, [chip]);
  }
  return { byAnswer, held };
}
