import { THEMES } from '@dovrane/engines/themes/themes.ts';
import { textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import * as v from 'valibot';
import { tool, type ActingCall, type ToolCall, type ToolResult } from '../area/tool.ts';
import { filesOfArtifact } from '../artifacts/artifacts.ts';
import { fileNameOf } from '../artifacts/fileNames.ts';
import { artifactArg, findMainFile, type FoundFile } from '../artifacts/findMainFile.ts';
import { readContent } from '../common/contents.ts';
import { UNREADABLE } from '../common/officeFile.ts';
import { filePath } from '../threads/filePath.ts';
import { storeFile } from '../threads/keptFile.ts';
import { takenByWriting } from '../threads/takenFiles.ts';
import { question_lesson } from './assistant/questionTool.ts';
import { beginLesson } from './beginLesson.ts';
import { findLesson, lessonOf, type FoundLesson } from './findLesson.ts';
import { narrate, sentencesIn } from './narration.ts';
import { roomTools } from './room/roomTools.ts';
import { lessonIn, packLesson, type StoredLesson } from './storedLesson.ts';
import { writeSection, type SectionArgs } from './writeSection.ts';

const line = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(300));
const artifact = artifactArg('lesson');

/** How agents write lessons: one call begins it, then one a section. */
export const lessonTools = {
  begin_lesson: tool({
    does: 'Begins a lesson to play beside the conversation. Read the skill “Lesson” first.',
    args: v.object({
      title: line,
      subtitle: v.optional(v.string()),
      language: v.optional(
        v.pipe(v.string(), v.regex(/^[a-z]{2,3}(?![a-z])/i, 'A code such as “fr”')),
      ),
      theme: v.optional(
        v.pipe(
          v.string(),
          v.check(
            (theme) => Object.hasOwn(THEMES, theme),
            `There are these themes: ${Object.keys(THEMES).join(', ')}`,
          ),
        ),
      ),
      cover: v.optional(
        v.object({
          file: v.pipe(filePath, v.description('A picture of the conversation')),
          shows: v.string(),
        }),
      ),
      glossary: v.optional(v.pipe(v.array(v.string()), v.description('“term: meaning”'))),
      certificate: v.optional(v.pipe(v.string(), v.description('Who gives it'))),
    }),
    ownWords: true,
    changes: 'files',
    act: (call, wanted) => beginLesson(call, wanted),
  }),

  write_lesson_section: tool({
    does: 'Writes the next section of a lesson.',
    args: v.object({
      artifact,
      title: line,
      subtitle: v.optional(v.string()),
      blocks: v.pipe(
        v.array(v.record(v.string(), v.unknown())),
        v.minLength(1),
        v.maxLength(200),
        v.description('Each {type, variant, props}, as the skill “Lesson” has them'),
      ),
      number: v.optional(
        v.pipe(v.number(), v.integer(), v.minValue(1), v.description('Writes this one anew')),
      ),
      more: v.optional(v.pipe(v.boolean(), v.description('More sections are to come')), false),
      aloud: v.optional(v.pipe(v.boolean(), v.description('Reads it to learners'))),
    }),
    ownWords: true,
    changes: 'files',
    act: (call, { artifact: id, aloud, ...section }) =>
      aloud ? writeAloud(call, id, section) : writeInto(call, id, section),
  }),

  ...roomTools,
  question_lesson,

  package_lesson: tool({
    does: 'Makes a .dvf file of a lesson, when the person asks for one.',
    args: v.object({ artifact }),
    changes: 'files',
    readsArtifact: true,
    takes(call, { artifact: id }) {
      const found = findMainFile(call, id, lessonOf);
      return found ? takenByWriting(call, packagePath(found)) : [];
    },
    act: (call, { artifact: id }) =>
      withLesson(call, id, (found) => {
        const { service } = call;
        const files = filesOfArtifact(service, found.artifact.id);
        const packed = packLesson(files, ({ sha256 }) => readContent(service, sha256), found);
        if (!packed) return { ok: false, output: UNREADABLE };
        const path = packagePath(found);
        return { ok: true, output: path, store: () => storeFile(call, path, packed) };
      }),
  }),
};

export type LessonTools = typeof lessonTools;

const writeInto = (call: ToolCall, id: string, section: SectionArgs) =>
  withLesson(call, id, (found, lesson) =>
    found.canWrite
      ? writeSection(call, found.artifact, lesson, section)
      : { ok: false, output: 'The person may only read it.' },
  );

/** Speaking takes its time, so the lesson is read anew after it. */
async function writeAloud(call: ActingCall, id: string, section: SectionArgs): Promise<ToolResult> {
  let language: string = call.run.locale;
  const silent = withLesson(call, id, (_, { locale }) => {
    language = textIn(locale) || language;
    return writeInto(call, id, section);
  });
  const sentences = sentencesIn(section, language);
  if (!silent.ok || sentences.length === 0) return silent;
  const narration = await narrate(call, sentences, language);
  if (narration) return writeInto(call, id, { ...section, narration });
  const again = writeInto(call, id, section);
  return { ...again, output: `${again.output} There is no voice here to read it aloud.` };
}

const packagePath = ({ title }: FoundFile) => `${fileNameOf(title)}.dvf`;

function withLesson(
  call: ToolCall,
  id: string,
  act: (found: FoundLesson, lesson: StoredLesson) => ToolResult,
): ToolResult {
  const found = findLesson(call, id);
  if (!found) return { ok: false, output: 'There is no such lesson.' };
  const lesson = lessonIn(readContent(call.service, found.lies.sha256));
  if (!lesson) return { ok: false, output: UNREADABLE };
  return act(found, lesson);
}
