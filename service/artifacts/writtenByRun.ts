import { randomUUID } from 'node:crypto';
import type { ActingCall, Made, ToldEvent, ToolCall } from '../area/tool.ts';
import { findArtifact, makeArtifact, type Artifact, type ArtifactFile } from './artifacts.ts';
import { fileNameOf } from './fileNames.ts';
import { artifactsMadeIn } from './threadArtifacts.ts';
import type { ArtifactAuthor } from './versions.ts';
import { setWriting } from './writingState.ts';

interface Begun {
  title: string;
  /** Of its main file: "docx". */
  extension: string;
  kind?: string;
  /** Its path, when it is not called by the title. */
  mainFile?: string;
  /** What it has before the agent has written anything. */
  files: (mainFile: string) => readonly ArtifactFile[];
}

/**
 * Makes the document that an agent writes bit by bit, or finds the one that its run has begun under the same title.
 * Undefined once the run has ended.
 */
export function beginDocument(call: ActingCall, begun: Begun): Artifact | undefined {
  const found = findBegun(call, begun);
  if (found) return found;
  const id = randomUUID();
  const isKept = call.keep(() => makeDocument(call, id, begun));
  return isKept ? findArtifact(call.service, id) : undefined;
}

/** The one that the run has begun and is still writing. */
export const findBegun = (
  { service, run }: ToolCall,
  { title, extension, kind = 'document' }: Omit<Begun, 'files'>,
): Artifact | undefined =>
  artifactsMadeIn(service, run).find(
    (one) =>
      one.writingRunId === run.id &&
      one.writing !== null &&
      one.title === title &&
      one.kind === kind &&
      mainFileOf(one).endsWith(`.${extension}`),
  );

/** Stores it under this id, and tells that it is being written. */
export function makeDocument(
  { service, run }: ToolCall,
  id: string,
  { title, extension, kind = 'document', mainFile, files }: Begun,
): readonly ToldEvent[] {
  const path = mainFile ?? `${fileNameOf(title)}.${extension}`;
  const artifact = makeArtifact(service, {
    id,
    ownerId: run.accountId,
    kind,
    title,
    files: files(path),
    metadata: { primaryFile: path },
    originThreadId: run.threadId,
    author: authorOf(run),
  });
  const { threadId: writingThreadId, id: writingRunId } = run;
  setWriting(service, artifact, { writing: 'building', writingThreadId, writingRunId });
  const payload = { artifactId: id, kind, title, originThreadId: run.threadId };
  return [{ type: 'artifact.created', payload }];
}

/** Stores that nothing more is to come, unless there is, and tells how much was written. */
export function endDocument(
  { service, stepId }: ToolCall,
  { artifactId }: Made,
  { sections, more }: { sections: number; more: boolean },
): readonly ToldEvent[] {
  const artifact = findArtifact(service, artifactId);
  if (!artifact) return [];
  if (!more) setWriting(service, artifact, { writing: null });
  const { headVersion: version } = artifact;
  const payload = { stepId, artifactId, version, summary: { sections }, more };
  return [{ type: 'artifact.writing.ended', payload }];
}

export const mainFileOf = ({ metadata: { primaryFile } }: Artifact): string =>
  typeof primaryFile === 'string' ? primaryFile : '';

export const authorOf = ({ id, threadId }: ToolCall['run']): ArtifactAuthor => {
  return { kind: 'agent', threadId, runId: id };
};
