import { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import type { ActingCall, ToldEvent, ToolResult } from '../../area/tool.ts';
import { writeArtifactFiles } from '../../artifacts/artifacts.ts';
import { bringArtifact } from '../../artifacts/threadArtifacts.ts';
import { authorOf } from '../../artifacts/writtenByRun.ts';
import { agentNameFor, commentAsAgent } from '../../collab/agentComments.ts';
import { iso } from '../../common/clock.ts';
import { keepContent } from '../../common/contents.ts';
import { openWordFile, type OpenedWord } from './openWordFile.ts';
import { placeComments } from './placeComments.ts';
import { proposeChanges, type Edit } from './proposeChanges.ts';

export interface Revision {
  edits: readonly Edit[];
  comments: readonly { about: string; text: string }[];
  /** For the person, in a few words. */
  summary: string;
}

/** Proposes changes in a Word document and comments on passages of it, under the name of the person's agent. */
export function reviseWord(call: ActingCall, opened: OpenedWord, revision: Revision): ToolResult {
  const { access, artifact } = opened;
  if (!access.canWrite) return { ok: false, output: 'The person may only read it.' };
  const { edits, comments } = revision;
  const planned = plan(call, opened, revision);
  const { missed, anchors } = planned;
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
  return {
    ok: true,
    output,
    store() {
      const now = openWordFile(call, artifact.id);
      if (typeof now === 'string') return [];
      // Somebody has written it meanwhile: the proposals go into what stands there now.
      return store(
        call,
        now,
        revision,
        now.sha256 === opened.sha256 ? planned : plan(call, now, revision),
      );
    },
  };
}

type Planned = ReturnType<typeof plan>;

function plan({ service, run }: ActingCall, { bytes: before }: OpenedWord, revision: Revision) {
  const { edits, comments } = revision;
  const writer = agentNameFor(service, run.accountId);
  const date = iso(service.clock.now());
  const { bytes, missed } = proposeChanges(before, { edits, writer, date });
  const abouts = comments.map(({ about }) => about);
  return { bytes, missed, anchors: placeComments(CrdtEditor.fromDocx(bytes), abouts) };
}

function store(
  { service, run }: ActingCall,
  { artifact, path }: OpenedWord,
  { comments, summary }: Revision,
  { bytes, anchors }: Planned,
): ToldEvent[] {
  const { id: artifactId, title, headVersion: fromVersion } = artifact;
  const file = { path, sha256: keepContent(service, bytes), size: bytes.length };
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
