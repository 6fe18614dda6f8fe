import type { ActingCall, ToldEvent, ToolResult } from '../../area/tool.ts';
import { findArtifact, writeArtifactFiles, type Artifact } from '../../artifacts/artifacts.ts';
import { artifactToChange, hasChanged, type FoundFile } from '../../artifacts/findMainFile.ts';
import { bringArtifact } from '../../artifacts/threadArtifacts.ts';
import { authorOf, mainFileOf } from '../../artifacts/writtenByRun.ts';
import { agentNameFor, commentAsAgent } from '../../collab/agentComments.ts';
import { iso } from '../../common/clock.ts';
import { UNREADABLE } from '../../common/officeFile.ts';
import type { Edit } from './proposeChanges.ts';
import { propose, type Revised } from './wordFiles.ts';

export interface Revision {
  edits: readonly Edit[];
  comments: readonly { about: string; text: string }[];
  /** For the person, in a few words. */
  summary: string;
}

/** Proposes changes in a Word document and comments on passages of it, under the name of the person's agent. */
export async function reviseWord(
  call: ActingCall,
  found: FoundFile,
  revision: Revision,
): Promise<ToolResult> {
  const { service, run, stopped } = call;
  if (!found.canWrite) return { ok: false, output: 'The person may only read it.' };
  const { edits, comments } = revision;
  const writer = agentNameFor(service, run.accountId);
  const proposal = { edits, writer, date: iso(service.clock.now()) };
  const abouts = comments.map(({ about }) => about);
  const proposed = await propose(stopped, found.lies, proposal, abouts);
  if (!proposed.ok) return { ok: false, output: UNREADABLE };
  const { missed, anchors } = proposed.answer;
  const unplaced = comments.filter((_, at) => !anchors[at]);
  const done = edits.length - missed.length + comments.length - unplaced.length;
  const output = [
    done > 0
      ? 'Done: the person sees what you propose, and accepts or rejects it.'
      : 'Nothing done.',
    ...missed,
    ...unplaced.map(({ about }) => `No paragraph to comment on says “${about.slice(0, 200)}”.`),
  ].join('\n');
  if (done === 0) return { ok: false, output };
  const artifact = artifactToChange(call, found);
  if (!artifact) return { ok: false, output: 'It was stopped before the end.' };
  return {
    ok: true,
    output,
    isOvertaken: () => hasChanged(call, found),
    store: () => store(call, artifact, revision, proposed.answer),
  };
}

function store(
  { service, run }: ActingCall,
  before: Artifact,
  { comments, summary }: Revision,
  { sha256, size, anchors }: Revised,
): ToldEvent[] {
  const artifact = findArtifact(service, before.id) ?? before;
  const { id: artifactId, title, headVersion: fromVersion } = artifact;
  const file = { path: mainFileOf(artifact), sha256, size };
  const written = writeArtifactFiles(service, artifactId, [file], authorOf(run));
  for (const [at, { text: body }] of comments.entries()) {
    const anchor = anchors[at];
    if (anchor) commentAsAgent(service, artifact, { agentOf: run.accountId, body, anchor });
  }
  bringArtifact(service, run, artifact);
  if (!written.changed) return [];
  const about = { artifactId, title, originThreadId: run.threadId, fromVersion };
  const payload = { ...about, toVersion: written.version, opType: 'edit', summary };
  return [{ type: 'artifact.updated', payload }];
}
