import { readFlowBlock } from '@dovrane/engines/lessons/flow/lesson.ts';
import { isScoredBlock } from '@dovrane/engines/lessons/flow/scored.ts';
import { listIn, recordIn } from '@dovrane/engines/lessons/kinds/members.ts';
import { LESSON_FILE } from '#lib/bridge/wire/lessonFiles.ts';
import type { ToldEvent, ToolCall, ToolResult } from '../area/tool.ts';
import { writeArtifactFiles, type Artifact } from '../artifacts/artifacts.ts';
import { authorOf, endDocument } from '../artifacts/writtenByRun.ts';
import { keptJson, madeOf } from './beginLesson.ts';
import { readDescribed, toldFaults } from './describedBlocks.ts';
import type { Narration } from './narration.ts';
import { idOfSection } from './sectionIds.ts';
import type { StoredLesson } from './storedLesson.ts';

export interface SectionArgs {
  title: string;
  subtitle?: string | undefined;
  blocks: readonly Record<string, unknown>[];
  /** Of the section that it takes the place of, counted from 1. */
  number?: number | undefined;
  /** Further ones are to come. */
  more: boolean;
  narration?: Narration;
}

/** Puts a section behind the others. Whoever has described a block that nobody could play is told what is wrong with it. */
export function writeSection(
  call: ToolCall,
  artifact: Artifact,
  lesson: StoredLesson,
  { title, subtitle = '', blocks: described, number, more, narration }: SectionArgs,
): ToolResult {
  const { service, run, stepId } = call;
  const { sections } = lesson;
  const index = number === undefined ? sections.length : number - 1;
  if (number !== undefined && index >= sections.length) {
    return { ok: false, output: `It has ${sections.length} sections: leave out the number.` };
  }
  const { blocks, files, faults } = readDescribed(call, described, artifact.id);
  if (faults.length > 0) return { ok: false, output: toldFaults(NOT_WRITTEN, faults) };
  const section = {
    id: idOfSection(sections, index),
    title,
    subtitle,
    kind: asksMostly(blocks) ? 'quiz' : 'content',
    blocks,
    ...(narration && { narration: narration.narration }),
  };
  const changed = { ...lesson, sections: sections.toSpliced(index, 1, section) };
  const made = madeOf(artifact);
  return {
    ok: true,
    output: `Section ${index + 1} is written.${more ? ' Go on with the next one.' : ''}${
      more || number !== undefined ? '' : lackingIn(changed)
    }`,
    made,
    store() {
      const own = narration?.files ?? [];
      const kept = [keptJson(service, LESSON_FILE, changed), ...files, ...own];
      writeArtifactFiles(service, artifact.id, kept, authorOf(run));
      const told: ToldEvent = {
        type: 'artifact.writing.page',
        payload: { stepId, artifactId: artifact.id, ...pageOf(title, index) },
      };
      return [told, ...endDocument(call, made, { sections: 1, more })];
    },
  };
}

/** How many kinds of checks there are beside a quiz, at least. */
const OTHER_CHECKS = 2;

/** Whoever has learnt something wants to try it, and not in one way only. */
function lackingIn({ sections }: StoredLesson): string {
  const checks = sections.map((section) =>
    listIn(recordIn(section)['blocks'])
      .map(readFlowBlock)
      .filter(isScoredBlock)
      .map(({ type }) => type),
  );
  const others = new Set(checks.flat().filter((type) => type !== 'quiz'));
  const lacks = [
    ...(others.size < OTHER_CHECKS
      ? ['two kinds of checks that fit the subject, such as matching, sorting or fill_blank']
      : []),
    ...(checks.at(-1)?.includes('quiz') ? [] : ['a quiz as its last section']),
  ];
  return lacks.length > 0
    ? ` Unless the person wants it so, the lesson still lacks ${lacks.join(', and ')}.`
    : '';
}

const NOT_WRITTEN = 'The section is not written yet. Mend this, and call again with all of it:';

/** Each call writes one page, whichever section that is. */
const pageOf = (title: string, index: number) => ({
  index: 0,
  pageCount: 1,
  label: title,
  headings: [title],
  unit: { kind: 'heading', index, title },
  preview: { kind: 'outline' },
});

const asksMostly = (blocks: readonly unknown[]): boolean =>
  blocks.filter((block) => isScoredBlock(readFlowBlock(block))).length * 2 > blocks.length;
