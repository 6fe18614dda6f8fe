import * as v from 'valibot';
import { letFollow } from '../area/letFollow.ts';
import { tool, type ActingCall, type ToldEvent } from '../area/tool.ts';
import { findArtifactFile, writeArtifactFiles, type Artifact } from '../artifacts/artifacts.ts';
import { authorOf, beginDocument, endDocument, mainFileOf } from '../artifacts/writtenByRun.ts';
import { keepContent } from '../common/contents.ts';
import { UNREADABLE } from '../common/officeFile.ts';
import { picturesIn, plainTextOf, sectionsOf, type Block } from './blocks.ts';
import { newDocx } from './docx/newDocx.ts';
import { readBlocks } from './readBlocks.ts';
import { readyPictures, type Picture } from './readyPictures.ts';
import { writeOn } from './writtenWord.ts';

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
      if (!isWhole) return { ok: false, output: call.stopped.aborted ? STOPPED : UNREADABLE, made };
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

interface Section {
  blocks: Block[];
  index: number;
  /** How many there are. */
  pageCount: number;
}

/** Stores each section as it is written, so that whoever stops the agent keeps a file that opens. */
async function writeSections(
  call: ActingCall,
  artifact: Artifact,
  { sections, pictures }: { sections: Block[][]; pictures: ReadonlyMap<string, Picture> },
): Promise<boolean> {
  for (const [index, blocks] of sections.entries()) {
    if (index > 0) await letFollow(call, PAUSE_MS);
    const section = { blocks, index, pageCount: sections.length };
    if (!(await writeSection(call, artifact, section, pictures))) return false;
  }
  return true;
}

async function writeSection(
  { service, run, stepId, stopped, keep }: ActingCall,
  artifact: Artifact,
  { blocks, ...place }: Section,
  pictures: ReadonlyMap<string, Picture>,
): Promise<boolean> {
  const path = mainFileOf(artifact);
  const digest = () => findArtifactFile(service, artifact.id, path)?.sha256;
  const shown = picturesIn(blocks).flatMap((name) => {
    const picture = pictures.get(name);
    return picture ? [[name, picture] as const] : [];
  });
  let isOvertaken = false;
  for (;;) {
    const before = digest();
    if (before === undefined) return false;
    const file = { folder: service.folder, sha256: before };
    const written = await writeOn(stopped, file, blocks, new Map(shown));
    if (!written.ok) return false;
    const store = (): ToldEvent[] => {
      isOvertaken = digest() !== before;
      if (isOvertaken) return [];
      writeArtifactFiles(service, artifact.id, [{ path, ...written.answer }], authorOf(run));
      const about = { stepId, artifactId: artifact.id, ...place };
      return [{ type: 'artifact.writing.page', payload: { ...about, ...pageOf(about, blocks) } }];
    };
    if (stopped.aborted || !keep(store)) return false;
    // Else somebody has written there meanwhile: the section follows what they wrote.
    if (!isOvertaken) return true;
  }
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
