import { listIn, recordIn, textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import { readInline, textOf } from '@dovrane/engines/lessons/markup/inline.ts';
import { idOfBlock, type BlockJson } from '@dovrane/engines/lessons/together/flow.ts';
import { resolveLocale } from '@dovrane/ui/languages/locale.ts';
import * as v from 'valibot';
import { tool } from '../../area/tool.ts';
import { artifactArg } from '../../artifacts/findMainFile.ts';
import { actInLesson, type LessonAct } from '../room/changeLesson.ts';
import { inLesson } from '../room/inLesson.ts';
import { questionsOn } from './questionsOn.ts';

export const question_lesson = tool({
  does: 'Writes questions on a section of a lesson, at its end.',
  args: v.object({
    artifact: artifactArg('lesson'),
    section: v.pipe(v.string(), v.description('Its id; the last one when it is empty')),
  }),
  played: true,
  changes: 'files',
  act: (call, { artifact: id, section: wanted }) =>
    inLesson(call, id, {}, (seat) => {
      const { flow, lesson } = seat.lesson;
      const section = flow.sections.find((one) => one.id === wanted) ?? flow.sections.at(-1);
      const locale = resolveLocale(textIn(flow['locale']), call.run.locale);
      const questions = questionsOn((section?.blocks ?? []).flatMap(textsIn), locale);
      if (!section || questions.length === 0) {
        return { ok: false, output: 'It says too little to ask about.' };
      }
      const blocksNow = () =>
        seat.lesson.flow.sections.find((one) => one.id === section.id)?.blocks ?? [];
      const acts = questions.map((question): LessonAct => () => {
        lesson.insertBlock(section.id, blocksNow().length, question);
        const made = blocksNow().at(-1);
        return made && idOfBlock(made);
      });
      return actInLesson(call, seat, acts);
    }),
});

/** What a block tells its readers, without how it looks. */
function textsIn({ type, props }: BlockJson): string[] {
  const { text, body, items } = recordIn(props);
  if (!TELLING.has(type)) return [];
  const written = [text, body, ...listIn(items).map((item) => recordIn(item)['text'])];
  return written.map((one) => textOf(readInline(textIn(one)))).filter(Boolean);
}

const TELLING = new Set(['paragraph', 'callout', 'note', 'statement', 'list', 'image_text']);
