import type { AssistantRow, ChipRow } from '../rules/feedRow.ts';

export interface HeldChips {
  /** By the answer's id. */
  byAnswer: ReadonlyMap<string, readonly ChipRow[]>;
  /** The ids of all of them. */
  held: ReadonlySet<string>;
}

/** The answer of a run shows the links that the run made before it. */
export function holdChipsInAnswers(
  chips: Iterable<ChipRow>,
  answers: Iterable<AssistantRow>,
): HeldChips {
  const latest = new Map<string, AssistantRow>();
  for (const answer of answers) {
    if (answer.variant !== 'result' || !answer.runId) continue;
    const before = latest.get(answer.runId);
    if (!before || answer.timestamp >= before.timestamp) latest.set(answer.runId, answer);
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
