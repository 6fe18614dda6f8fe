import * as v from 'valibot';
import { tool, type ActingCall, type ToolCall } from '../../area/tool.ts';
import { findFile } from '../../threads/threadFiles.ts';
import { isArtifactPath, type Artifact, type ArtifactFile } from '../artifacts.ts';
import { bringArtifact } from '../threadArtifacts.ts';
import { authorOf, beginDocument, endDocument } from '../writtenByRun.ts';
import { editText } from './editText.ts';
import { openText, storeText } from './openText.ts';
import { writeSections } from './writeSections.ts';

const artifact = v.pipe(v.string(), v.description('The id of the document'));
const text = v.pipe(v.string(), v.minLength(1), v.maxLength(1_000_000));

/** How agents write documents that people read beside the conversation. */
export const artifactTools = {
  write_document: tool({
    does: 'Writes a new document in Markdown, section by section, beside the conversation, where the person reads along. For handouts, reports and whatever else is to be kept and passed on. Change one that is there with change_document.',
    args: v.object({
      title: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(300)),
      text: v.pipe(text, v.description('Each section begins with a heading like “## Sources”')),
      pictures: v.optional(
        v.pipe(
          v.array(v.string()),
          v.description('Files of the conversation that the text shows, as it names them'),
        ),
        [],
      ),
      more: v.optional(
        v.pipe(
          v.boolean(),
          v.description('More is to come: call again with the same title for the next sections'),
        ),
        false,
      ),
    }),
    changes: 'files',
    async act(call, { title, text: given, pictures, more }) {
      // What is stored on the way belongs to no other transaction.
      await undefined;
      const begun = begin(call, title, pictures);
      if (!begun) return { ok: false, output: STOPPED };
      const { before, made } = begun;
      const written = await writeSections(call, begun.artifact, { before, text: given });
      if (!written.whole) return { ok: false, output: STOPPED, made };
      return {
        ok: true,
        output: more
          ? 'These sections are written. Go on with the next ones.'
          : `“${title}” is written. Its id is ${made.artifactId}.`,
        made,
        store: () => endDocument(call, made, { sections: written.sections, more }),
      };
    },
  }),

  change_document: tool({
    does: 'Changes a document that the person reads beside the conversation: replaces passages, or adds a section at its end.',
    args: v.object({
      artifact,
      edits: v.optional(
        v.array(
          v.object({
            find: v.pipe(text, v.description('Stands in the text exactly once')),
            replace: v.string(),
          }),
        ),
        [],
      ),
      add: v.optional(v.pipe(v.string(), v.description('A section for the end')), ''),
      summary: v.pipe(
        v.string(),
        v.maxLength(300),
        v.description('What has changed, for the person, in a few words'),
      ),
    }),
    changes: 'files',
    act({ service, run }, { artifact: id, edits, add, summary }) {
      const opened = openText(service, run, id);
      if (!opened) return NOT_THERE;
      if (!opened.access.canWrite) return { ok: false, output: 'The person may only read it.' };
      const changed = editText(opened.text, edits, add);
      if (!changed.ok) return { ok: false, output: changed.why };
      return {
        ok: true,
        output: 'Changed.',
        store() {
          const { artifactId, headVersion: fromVersion, title } = madeOf(opened.artifact);
          const toVersion = storeText(service, opened.artifact, changed.text, authorOf(run));
          bringArtifact(service, run, opened.artifact);
          const about = { artifactId, title, originThreadId: run.threadId };
          const payload = { ...about, fromVersion, toVersion, opType: 'edit', summary };
          return toVersion === fromVersion ? [] : [{ type: 'artifact.updated', payload }];
        },
      };
    },
  }),

  read_document: tool({
    does: 'Reads the text of a document that the person has beside the conversation.',
    args: v.object({ artifact }),
    act({ service, run }, { artifact: id }) {
      const opened = openText(service, run, id);
      return opened ? { ok: true, output: opened.text } : NOT_THERE;
    },
  }),
};

export type ArtifactTools = typeof artifactTools;

const STOPPED = 'It was stopped before the end.';
const NOT_THERE = { ok: false, output: 'There is no such document in Markdown.' } as const;

const madeOf = ({ id, kind, title, headVersion }: Artifact) => {
  return { artifactId: id, kind, title, headVersion };
};

/** Makes the document, or finds the one that this run has begun under the same title. */
function begin(call: ActingCall, title: string, pictures: readonly string[]) {
  const files = () => pictures.flatMap((path) => pictureAt(call, path));
  const artifact = beginDocument(call, { title, extension: 'md', files });
  if (!artifact) return undefined;
  const before = openText(call.service, call.run, artifact.id)?.text ?? '';
  return { artifact, before, made: madeOf(artifact) };
}

function pictureAt({ service, run }: ToolCall, path: string): ArtifactFile[] {
  const file = isArtifactPath(path) ? findFile(service, run, path) : undefined;
  return file ? [{ path, sha256: file.sha256, size: file.size }] : [];
}
