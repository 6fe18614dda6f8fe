import { artifactOfChip, compareChips } from '../rules/chipReader.ts';
import type { ChipRow } from '../rules/feedRow.ts';

/**
 * The ids of the links that a later one to the same artefact stands for. Runs whose answer holds their
 * links are not looked at.
 */
export function foldedChips(
  chips: readonly ChipRow[],
  heldRuns: ReadonlySet<string>,
): ReadonlySet<string> {
  const loose = chips.filter(({ runId }) => !runId || !heldRuns.has(runId)).toSorted(compareChips);
  const latest = new Map<string, string>();
  const folded = new Set<string>();
  for (const { id, chip } of loose) {
    const artifact = artifactOfChip(chip);
    if (artifact === undefined) continue;
    const earlier = latest.get(artifact);
    if (earlier !== undefined) folded.add(earlier);
    latest.set(artifact, id);
  }
  return folded;
}
