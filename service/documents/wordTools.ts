import * as v from 'valibot';
import { letFollow } from '../area/letFollow.ts';
import { tool, type ActingCall, type ToldEvent } from '../area/tool.ts';
import { findArtifactFile, writeArtifactFiles, type Artifact } from '../artifacts/artifacts.ts';
import { authorOf, beginDocument, endDocument, mainFileOf } from '../artifacts/writtenByRun.ts';
import { keepContent, readContent } from '../common/contents.ts';
import { picturesIn, plainTextOf, sectionsOf, type Block } from './blocks.ts';
import { addBlocks } from './docx/addBlocks.ts';
import { newDocx } from './docx/newDocx.ts';
import { readBlocks } from './readBlocks.ts';
import { readyPictures, type Picture } from './readyPictures.ts';

/** How agents write Word files. */
export const wordTools = {
  write_word_document: tool({
    does: 'Writes a new Word file (.docx), section by section, beside the conversation, where the person reads along. For reports and whatever else the person wants in Word. The text is Markdown: headings, lists, tables, pictures and footnotes become those of Word, and each page gets its number.',
    args: v.object({
      title: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(300)),
      text: v.pipe(
        v.string(),
        v.minLength(1),
        v.maxLength(1_000_000),
        v.description(
          'Without the title. Each section begins with a heading like “## Findings”. Pictures are files of the conversation: ![what it shows](chart.png "Caption"). Footnotes: [^1] in the text, and “[^1]: …” on a line of its own',
        ),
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
    async act(call, { title, text, more }) {
      const { service, run } = call;
      const blocks = withoutTitle(readBlocks(text), title);
      const paths = picturesIn(blocks);
      const pictures = await readyPictures(service, run, paths);
      const content = newDocx({ title, locale: run.locale });
      const files = (path: string) => [
        { path, sha256: keepContent(service, content), size: content.length },
      ];
      const artifact = beginDocument(call, { title, extension: 'docx', files });
      if (!artifact) return { ok: false, output: STOPPED };
      const made = { artifactId: artifact.id, kind: artifact.kind, title };
      const sections = sectionsOf(blocks);
      const isWhole = await writeSections(call, artifact, { sections, pictures });
      if (!isWhole) return { ok: false, output: STOPPED, made };
      const missing = paths.filter((path) => !pictures.has(path));
      return {
        ok: true,
        output: [
          more ? 'These sections are written. Go on with the next ones.' : `“${title}” is written.`,
          ...missing.map((path) => `There is no picture “${path}” in the conversation.`),
        ].join('\n'),
        made,
        store: () => endDocument(call, made, { sections: sections.length, more }),
      };
    },
  }),
};

const STOPPED = 'It was stopped before the end.';

/** The file shows its title already. */
function withoutTitle(blocks: readonly Block[], title: string): readonly Block[] {
  const [first, ...rest] = blocks;
  const isTitle = first?.kind === 'heading' && plainTextOf(first.words).trim() === title;
  return isTitle ? rest : blocks;
}

/** About as long as people take to see that something new begins. */
const PAUSE_MS = 900;

/** Stores each section as it is written, so that whoever stops the agent keeps a file that opens. */
async function writeSections(
  call: ActingCall,
  artifact: Artifact,
  { sections, pictures }: { sections: Block[][]; pictures: ReadonlyMap<string, Picture> },
): Promise<boolean> {
  const { service, run, stepId, stopped, keep } = call;
  for (const [index, blocks] of sections.entries()) {
    if (index > 0) await letFollow(call, PAUSE_MS);
    const store = (): ToldEvent[] => {
      const path = mainFileOf(artifact);
      const file = findArtifactFile(service, artifact.id, path);
      const before = file && readContent(service, file.sha256);
      const { title } = artifact;
      const docx = addBlocks(before ?? newDocx({ title, locale: run.locale }), blocks, pictures);
      const change = { path, sha256: keepContent(service, docx), size: docx.length };
      writeArtifactFiles(service, artifact.id, [change], authorOf(run));
      const about = { stepId, artifactId: artifact.id, index, pageCount: sections.length };
      return [{ type: 'artifact.writing.page', payload: { ...about, ...pageOf(about, blocks) } }];
    };
    if (stopped.aborted || !keep(store)) return false;
  }
  return true;
}

/** What people see of a section before their page has read the file. */
function pageOf({ index, pageCount: count }: { index: number; pageCount: number }, all: Block[]) {
  const headings = all.flatMap((block) =>
    block.kind === 'heading' ? plainTextOf(block.words) : [],
  );
  const [title = ''] = headings;
  const unit = { kind: 'heading', index, count, title };
  return { label: title, headings, unit, preview: { kind: 'outline', width: 210, height: 297 } };
}
