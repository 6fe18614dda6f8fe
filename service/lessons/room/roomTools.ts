import { textMemberOf } from '@dovrane/engines/lessons/together/heldBlock.ts';
import { idOfBlock, type FlowJson } from '@dovrane/engines/lessons/together/flow.ts';
import { textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { tool } from '../../area/tool.ts';
import { artifactArg } from '../../artifacts/findMainFile.ts';
import { actInLesson, changeLesson, lessonStep, type LessonAct } from './changeLesson.ts';
import { inLesson } from './inLesson.ts';
import { suggestInLesson, type Suggestion } from './suggestInLesson.ts';
import { simplerText } from './simplerText.ts';

const artifact = artifactArg('lesson');

/** What agents do in lessons that people write: they come into the room, and everybody sees them work. */
export const roomTools = {
  read_lesson: tool({
    does: 'Reads a lesson as it is now, with the ids of its sections and blocks.',
    args: v.object({ artifact }),
    act: (call, { artifact: id }) =>
      inLesson(call, id, { reads: true }, ({ lesson }) => ({
        ok: true,
        output: textOf(lesson.flow),
      })),
  }),

  change_lesson: tool({
    does: 'Changes a lesson step by step, while people go on writing it. They see it happen, and can take all of it back. Read it first.',
    args: v.object({
      artifact,
      steps: v.pipe(v.array(lessonStep), v.minLength(1), v.maxLength(50)),
    }),
    changes: 'files',
    act: (call, { artifact: id, steps }) =>
      inLesson(call, id, {}, (seat, artifactId) => changeLesson(call, seat, artifactId, steps)),
  }),

  suggest_in_lesson: tool({
    does: 'Suggests other words for a lesson in place of writing them: people accept or decline each. For who may not write, or asked for that.',
    args: v.object({
      artifact,
      says: v.pipe(v.string(), v.minLength(1), v.description('What it is about, for the others')),
      suggestions: v.pipe(
        v.array(
          v.object({
            block: v.pipe(v.string(), v.description('Its id')),
            gone: v.optional(v.pipe(v.string(), v.description('What stands there now')), ''),
            put: v.string(),
          }),
        ),
        v.minLength(1),
        v.maxLength(50),
      ),
    }),
    changes: 'files',
    act: (call, { artifact: id, says, suggestions }) =>
      suggestInLesson(call, id, says, () => suggestions),
  }),

  suggest_simpler: tool({
    does: 'Suggests simpler words for the texts of a lesson.',
    args: v.object({ artifact, says: v.string() }),
    played: true,
    changes: 'files',
    act: (call, { artifact: id, says }) =>
      suggestInLesson(call, id, says, ({ flow, lesson }) => {
        const locale = resolveLocale(textIn(flow['locale']), call.run.locale);
        return flow.sections.flatMap(({ blocks }) =>
          blocks.flatMap((block): Suggestion[] => {
            const own = idOfBlock(block);
            const gone = own === undefined ? '' : (lesson.textOf(own)?.toString() ?? '');
            const put = block.type === 'code_snippet' ? gone : simplerText(gone, locale);
            return own === undefined || put === gone ? [] : [{ block: own, gone, put }];
          }),
        );
      }),
  }),

  simplify_lesson: tool({
    does: 'Makes the texts of a lesson simpler, one after the other.',
    args: v.object({ artifact }),
    played: true,
    changes: 'files',
    act: (call, { artifact: id }) =>
      inLesson(call, id, {}, (seat) => {
        const { flow, lesson } = seat.lesson;
        const locale = resolveLocale(textIn(flow['locale']), call.run.locale);
        const acts = flow.sections.flatMap(({ blocks }) =>
          blocks.flatMap((block): LessonAct[] => {
            const member = textMemberOf(block.type) ?? '';
            const text = textIn(block.props?.[member]);
            const simpler = block.type === 'code_snippet' ? text : simplerText(text, locale);
            const own = idOfBlock(block);
            if (simpler === text || own === undefined) return [];
            return [() => (lesson.writeProps(own, { [member]: simpler }) ? own : undefined)];
          }),
        );
        return acts.length > 0
          ? actInLesson(call, seat, acts)
          : { ok: false, output: 'Its texts are simple already.' };
      }),
  }),
};

const textOf = ({ sections, ...about }: FlowJson): string =>
  [
    `Lesson: ${JSON.stringify(about)}`,
    ...sections.flatMap(({ id, blocks, ...section }, at) => [
      `Section ${at + 1}, id ${id}: ${JSON.stringify(section)}`,
      ...blocks.map((block) => `- ${idOfBlock(block)}: ${JSON.stringify(block)}`),
    ]),
  ].join('\n');
