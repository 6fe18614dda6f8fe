import type { FeedRow, RowOf } from '../../feedRow.ts';
import { opensFile } from '../file/fileKind.ts';
import { chipIdOf, type ChipRow, type StepChip } from './chipKind.ts';

/** What may hold the links of its run. */
type AnswerRow = RowOf<'assistant' | 'stream'>;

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
  answers: Iterable<AnswerRow>,
): HeldChips {
  const latest = new Map<string, AnswerRow>();
  for (const answer of answers) {
    if (!answer.runId || (answer.kind === 'assistant' && answer.variant !== 'result')) continue;
    const before = latest.get(answer.runId);
    const isLater = !before || answer.timestamp >= before.timestamp;
    const isSame = !before || answer.kind === before.kind;
    if (isSame ? isLater : answer.kind === 'assistant') latest.set(answer.runId, answer);
  }
  const byAnswer = new Map<string, readonly ChipRow[]>();
  const held = new Set<string>();
  for (const chip of chips) {
    const answer = chip.runId ? latest.get(chip.runId) : undefined;
    if (!answer || answer.timestamp < chip.timestamp) continue;
    held.add(chip.id);
    // What was written in several steps has one link.
    const artifact = artifactOfChip(chip.chip);
    const others = (byAnswer.get(answer.id) ?? []).filter(
      (one) => artifact === undefined || artifactOfChip(one.chip) !== artifact,
    );
    byAnswer.set(answer.id, [...others, chip]);
  }
  return { byAnswer, held };
}

/**
 * The ids of the links that wait for the end of their run: until then, the row that opens the same file
 * is enough.
 */
export function chipsToldByRows(
  rows: readonly FeedRow[],
  liveRuns: ReadonlySet<string>,
): ReadonlySet<string> {
  const told = new Set<string>();
  if (liveRuns.size === 0) return told;
  for (const row of rows) {
    if (row.kind === 'fileop' && liveRuns.has(row.runId ?? '') && opensFile(row)) {
      told.add(chipIdOf(row.id));
    }
  }
  return told;
}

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

/** The artefact that a chip leads to, on its own page or beside a conversation. */
function artifactOfChip({ href }: StepChip): string | undefined {
  const id = /^(?:\/thread\/[^/?#]+)?\/artifact\/([^/?#]+)/.exec(href)?.[1];
  // The same id is written bare and with a prefix.
  return id?.replace(/^art_/, '');
}

/** The older first; the id decides between chips of one moment. */
function compareChips(one: ChipRow, other: ChipRow): number {
  return one.timestamp - other.timestamp || (one.id < other.id ? -1 : Number(one.id > other.id));
}
