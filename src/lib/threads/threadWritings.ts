import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { joinWritings, type ArtifactWriting } from '#lib/runs/artifactWriting.ts';
import type { OpenThread } from './workspace/openThread.svelte.ts';
import { threadOfPage } from './workspace/threadsOfPage.ts';

/**
 * What agents of a conversation write, and have written, the oldest first. Steps that write one after the other at the same
 * are one writing. What was broken off is none.
 */
export function writingsIn(thread: OpenThread): ArtifactWriting[] {
  // The rows themselves cannot be followed; what is drawn of them can.
  void thread.drawn.entries;
  const steps = [...thread.drawn.feed.all()]
    .flatMap((row) => (row.kind === 'flow' && row.writing ? { row, writing: row.writing } : []))
    .toSorted((one, other) => one.row.timestamp - other.row.timestamp);
  return joined(steps)
    .filter(({ row, writing }) => {
      const goesOn = row.live || (row.runId === thread.activeRun && !hasFailed(row));
      return goesOn || writing.phase !== 'writing';
    })
    .map(({ writing }) => writing);
}

interface WritingStep {
  row: Ended & { live?: boolean; runId?: string | null };
  writing: ArtifactWriting;
}

/** How a step went wrong, if it did. */
interface Ended {
  brokenOff?: boolean;
  errorMessage?: string;
}

function joined(steps: readonly WritingStep[]): WritingStep[] {
  const all: WritingStep[] = [];
  for (const step of steps) {
    const at = all.findLastIndex(({ row, writing }) => {
      const isSame = writing.artifactId === step.writing.artifactId && row.runId === step.row.runId;
      return isSame && writing.phase === 'writing' && !hasFailed(row);
    });
    const [before] = at < 0 ? [] : all.splice(at, 1);
    all.push(before ? { ...step, writing: joinWritings(before.writing, step.writing) } : step);
  }
  return all;
}

const hasFailed = ({ brokenOff, errorMessage }: Ended) =>
  brokenOff === true || errorMessage !== undefined;

/** What was written last into an artefact. */
export function writingOf(threadId: string, artifactId: string): ArtifactWriting | null {
  const id = bareArtifactId(artifactId);
  const all = writingsIn(threadOfPage(threadId));
  return all.findLast((writing) => bareArtifactId(writing.artifactId) === id) ?? null;
}
