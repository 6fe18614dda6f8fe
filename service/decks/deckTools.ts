import type { NewSlide } from '@dovrane/engines/deck/write/newSlide.ts';
import * as v from 'valibot';
import { OFFICE_LANGUAGES } from '#lib/core/texts/officeLanguages.ts';
import { letFollow } from '../area/letFollow.ts';
import { tool, type ActingCall, type ToldEvent, type ToolResult } from '../area/tool.ts';
import { presentationOf, writeArtifactFiles, type Artifact } from '../artifacts/artifacts.ts';
import { fileNameOf } from '../artifacts/fileNames.ts';
import { artifactArg, findMainFile, type FoundFile } from '../artifacts/findMainFile.ts';
import { authorOf, beginDocument, endDocument, mainFileOf } from '../artifacts/writtenByRun.ts';
import { UNREADABLE, type Kept } from '../common/officeFile.ts';
import { readyPictures } from '../documents/readyPictures.ts';
import { storeFile } from '../threads/keptFile.ts';
import { takenByWriting } from '../threads/takenFiles.ts';
import { packSlides, writeSlides } from './deckFiles.ts';
import { slideArgs, slideOf, type SlideArgs } from './slideArgs.ts';

/** How agents write presentations. */
export const deckTools = {
  write_presentation: tool({
    does: 'Writes a presentation (.pptx) beside the conversation, slide by slide, in a design of its own. To change one, write it anew.',
    args: v.object({
      title: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(300)),
      slides: v.pipe(v.array(slideArgs), v.minLength(1), v.maxLength(60)),
    }),
    changes: 'files',
    act: (call, { title, slides }) => writeDeck(call, title, slides),
  }),

  package_presentation: tool({
    does: 'Makes a .dvp package of a presentation, as a file of the conversation, when the person asks for one.',
    args: v.object({
      artifact: artifactArg('presentation'),
    }),
    changes: 'files',
    readsArtifact: true,
    takes(call, { artifact: id }) {
      const found = findMainFile(call, id, presentationOf);
      return found ? takenByWriting(call, packagePath(found)) : [];
    },
    async act(call, { artifact: id }) {
      const found = findMainFile(call, id, presentationOf);
      if (!found) return { ok: false, output: 'There is no such presentation.' };
      const path = packagePath(found);
      const packed = await packSlides(call.stopped, found.lies, found.title);
      if (!packed.ok) return { ok: false, output: UNREADABLE };
      return { ok: true, output: path, store: () => storeFile(call, path, packed.answer) };
    },
  }),
};

const packagePath = ({ title }: FoundFile) => `${fileNameOf(title.replace(/\.pptx$/i, ''))}.dvp`;

const STOPPED = 'It was stopped before the end.';
/** About as long as people take to see that something new begins. */
const PAUSE_MS = 900;

async function writeDeck(
  call: ActingCall,
  title: string,
  wanted: readonly SlideArgs[],
): Promise<ToolResult> {
  const { service, run, stepId, stopped, keep } = call;
  const paths = wanted.flatMap(({ picture }) => picture?.file ?? []);
  const pictures = await readyPictures(service, run, paths);
  const slides = wanted.map((slide) => slideOf(slide, pictures));
  /** Whoever stops the agent keeps a file that opens. */
  const upTo = async (count: number): Promise<Kept | undefined> => {
    const deck = { title, language: OFFICE_LANGUAGES[run.locale], slides: slides.slice(0, count) };
    const written = await writeSlides(stopped, { folder: service.folder }, deck);
    return written.ok ? written.answer : undefined;
  };
  const first = await upTo(1);
  if (!first) return { ok: false, output: STOPPED };
  const files = (path: string) => [{ path, ...first }];
  const artifact = beginDocument(call, { title, extension: 'pptx', files });
  if (!artifact) return { ok: false, output: STOPPED };
  const made = { artifactId: artifact.id, kind: 'deck', title };
  for (const index of slides.keys()) {
    if (index > 0) await letFollow(call, PAUSE_MS);
    const content = index > 0 ? await upTo(index + 1) : first;
    if (!content) return { ok: false, output: STOPPED, made };
    const store = (): ToldEvent[] => {
      const file = { path: mainFileOf(artifact), ...content };
      writeArtifactFiles(service, artifact.id, [file], authorOf(run));
      return written(stepId, artifact, slides, index);
    };
    if (stopped.aborted || !keep(store)) return { ok: false, output: STOPPED, made };
  }
  const missing = paths.filter((path) => !pictures.has(path));
  return {
    ok: true,
    output: [
      `“${title}” is written.`,
      ...missing.map((path) => `There is no picture “${path}” in the conversation.`),
    ].join('\n'),
    made,
    store: () => endDocument(call, made, { sections: slides.length, more: false }),
  };
}

/** Tells which slide is there, and which one is laid out now. */
function written(
  stepId: string,
  { id: artifactId }: Artifact,
  slides: readonly NewSlide[],
  index: number,
): ToldEvent[] {
  const about = { stepId, artifactId, pageCount: slides.length };
  const told = ({ title }: NewSlide, at: number, more: object): ToldEvent => {
    const unit = { kind: 'slide', index: at, count: slides.length, title };
    return { type: 'artifact.writing.page', payload: { ...about, unit, ...more } };
  };
  const [slide, next] = slides.slice(index);
  return [
    ...(slide ? [told(slide, index, { index, label: slide.title, headings: [slide.title] })] : []),
    ...(next ? [told(next, index + 1, { preview: { kind: 'page' } })] : []),
  ];
}
