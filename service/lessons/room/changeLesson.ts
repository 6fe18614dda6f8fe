import {
  idOfBlock,
  type BlockJson,
  type FlowJson,
} from '@dovrane/engines/lessons/together/flow.ts';
import type { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import * as v from 'valibot';
import { letFollow } from '../../area/letFollow.ts';
import type { ActingCall, ToolResult } from '../../area/tool.ts';
import { writeArtifactFiles } from '../../artifacts/artifacts.ts';
import { authorOf } from '../../artifacts/writtenByRun.ts';
import { readDescribed, toldFaults } from '../describedBlocks.ts';
import { idOfSection } from '../sectionIds.ts';
import type { LessonSeat } from './lessonSeat.ts';

const block = v.pipe(v.string(), v.description('Its id'));
const after = v.pipe(
  v.string(),
  v.description('The id of a block, or of a section: it then comes first there'),
);
const described = v.record(v.string(), v.unknown());

/** What an agent does in a lesson that people have open. */
export const lessonStep = v.variant('does', [
  v.object({ does: v.literal('add'), after, block: described }),
  v.object({
    does: v.literal('add_section'),
    title: v.string(),
    subtitle: v.optional(v.string(), ''),
    blocks: v.array(described),
  }),
  v.object({
    does: v.literal('change'),
    block,
    type: v.optional(v.string()),
    variant: v.optional(v.string()),
    props: v.optional(v.pipe(described, v.description('Those that change; null clears one')), {}),
  }),
  v.object({ does: v.literal('move'), block, after }),
  v.object({ does: v.literal('delete'), block }),
]);
type Step = v.InferOutput<typeof lessonStep>;

/** Something that people see happen at once. Answers the block that it is about; undefined when that is gone. */
export type LessonAct = () => string | undefined;

/** Does one step after the other, while people go on. What cannot be done is named before anything is. */
export async function changeLesson(
  call: ActingCall,
  seat: LessonSeat,
  artifactId: string,
  steps: readonly Step[],
): Promise<ToolResult> {
  const { lesson: crdt } = seat;
  const unknown = steps.flatMap(idsIn).filter((id) => !isThere(crdt.flow, id));
  if (unknown.length > 0) {
    return { ok: false, output: `There is no ${unknown.join(', ')}. Read the lesson again.` };
  }
  const all = steps.flatMap((step) => describedIn(crdt.flow, step));
  const { blocks, files, faults } = readDescribed(call, all, artifactId);
  if (faults.length > 0) return { ok: false, output: toldFaults(NOTHING_DONE, faults) };
  const isKept = call.keep(() => {
    if (files.length > 0) writeArtifactFiles(call.service, artifactId, files, authorOf(call.run));
    return [];
  });
  const ready = blocks.values();
  const acts = steps.flatMap((step) => actsOf(crdt, step, () => ready.next().value ?? {}));
  return isKept ? actInLesson(call, seat, acts) : BROKEN_OFF;
}

/** At a pace at which people can follow. */
export async function actInLesson(
  call: ActingCall,
  seat: LessonSeat,
  acts: readonly LessonAct[],
): Promise<ToolResult> {
  let missed = 0;
  for (const [at, act] of acts.entries()) {
    if (at > 0) await letFollow(call, PACE_MS);
    if (call.stopped.aborted || seat.isOver()) return BROKEN_OFF;
    const place = act();
    if (place === undefined) missed += 1;
    else seat.point(place);
  }
  return missed === 0
    ? { ok: true, output: 'All of it stands there now.' }
    : { ok: missed < acts.length, output: `${missed} steps could not be done: read it again.` };
}

const PACE_MS = 900;
const NOTHING_DONE = 'Nothing is done yet. Mend this, and call again with all steps:';
const BROKEN_OFF: ToolResult = {
  ok: false,
  output: 'It was stopped, or somebody took it back. Ask what they want.',
};

const idsIn = (step: Step): string[] => [
  ...('block' in step && typeof step.block === 'string' ? [step.block] : []),
  ...('after' in step ? [step.after] : []),
];

const isThere = (flow: FlowJson, id: string) =>
  findBlock(flow, id) !== undefined || flow.sections.some((section) => section.id === id);

interface Place {
  section: string;
  at: number;
  block: BlockJson;
}

function findBlock({ sections }: FlowJson, id: string): Place | undefined {
  for (const { id: section, blocks } of sections) {
    const at = blocks.findIndex((one) => idOfBlock(one) === id);
    const found = blocks[at];
    if (found) return { section, at, block: found };
  }
  return undefined;
}

/** The blocks as they will be. */
function describedIn(flow: FlowJson, step: Step): Stored[] {
  if (step.does === 'add') return [step.block];
  if (step.does === 'add_section') return step.blocks;
  if (step.does !== 'change') return [];
  const { type, variant, props } = step;
  const known = findBlock(flow, step.block)?.block;
  const look = { ...(type !== undefined && { type }), ...(variant !== undefined && { variant }) };
  return [{ ...known, ...look, props: { ...known?.props, ...props } }];
}

function actsOf(crdt: FlowCrdt, step: Step, take: () => Stored): LessonAct[] {
  const { lesson } = crdt;
  const insert = (section: string, at: number, added: Stored) => {
    lesson.insertBlock(section, at, added);
    const made = crdt.flow.sections.find(({ id }) => id === section)?.blocks[at];
    return made && idOfBlock(made);
  };
  switch (step.does) {
    case 'add': {
      const added = take();
      return [
        () => {
          const place = placeAfter(crdt.flow, step.after);
          return place && insert(place.section, place.at, added);
        },
      ];
    }
    case 'add_section': {
      const { title, subtitle, blocks } = step;
      let id = '';
      return [
        () => {
          const { sections } = crdt.flow;
          id = idOfSection(sections, sections.length);
          lesson.insertSection(sections.length, {
            id,
            title,
            subtitle,
            kind: 'content',
            blocks: [],
          });
          return '';
        },
        ...blocks.map(() => {
          const added = take();
          return () => insert(id, crdt.flow.sections.at(-1)?.blocks.length ?? 0, added);
        }),
      ];
    }
    case 'change': {
      const changed = take();
      return [() => (lesson.writeBlock(step.block, changed) ? step.block : undefined)];
    }
    case 'move':
      return [
        () => {
          const place = placeAfter(crdt.flow, step.after, step.block);
          const isMoved = place && lesson.moveBlock(step.block, place.section, place.at);
          return isMoved ? step.block : undefined;
        },
      ];
    case 'delete':
      return [() => (lesson.deleteBlock(step.block) ? '' : undefined)];
  }
}

/** Counted without the block that moves there. */
function placeAfter(flow: FlowJson, after: string, moved = ''): Omit<Place, 'block'> | undefined {
  const others = flow.sections.map((section) => ({
    ...section,
    blocks: section.blocks.filter((one) => idOfBlock(one) !== moved),
  }));
  const place = findBlock({ sections: others }, after);
  if (place) return { section: place.section, at: place.at + 1 };
  return others.some(({ id }) => id === after) ? { section: after, at: 0 } : undefined;
}
