import { labelOrNull } from '#lib/core/labels.ts';
import { toolBudget } from '#lib/bridge/runEvents/toolStalled.ts';
import { isCommandTool } from '#lib/bridge/runEvents/toolFacts.ts';
import type { FlowRow } from '../kinds/flow/flowKind.ts';
import { commandSummary } from './commandSummary.ts';
import { compactionFact, type Compaction } from './compactionFact.ts';
import { durationText, elapsedText } from './durationText.ts';
import { FACT_FORMATTERS } from './factFormatters.ts';
import { joined, literal, phrase, type FactText } from './factText.ts';
import { readableName } from './readableName.ts';
import { isSkill, skillGlyph, skillNamedBy } from './skills.ts';
import { interruptionText, isStopping, stepTitleText } from './stepTitles.ts';
import { taskOutputFact } from './taskOutputFact.ts';
import { DEFAULT_TOOL_GLYPH, toolGlyph, type ToolGlyph } from './toolGlyphs.ts';
import { factsNoteOf, toolErrorNote } from './toolNotes.ts';
import { argsObject, titleObject, toolObjectText } from './toolObject.ts';
import { toolLabelText, toolVerb, type StepState } from './toolWords.ts';

/** What the line of a step says. */
export interface StepFact extends ToolGlyph {
  verb: FactText;
  object?: FactText;
  meta?: FactText;
  state: StepState;
  note?: FactText;
  /** The last lines of a task that was waited for. */
  tail?: FactText;
}

/** A step's row; `compaction` comes from the event that told of it. */
export type StepRow = FlowRow & { compaction?: Compaction };

export function composeStepFact(row: StepRow, now: number): StepFact {
  const { live, category, titleKind, stepTitle = '', toolName, text } = row;
  const state = live ? 'running' : category === 'error' ? 'error' : 'done';
  const interruption = interruptionText(titleKind);
  if (interruption) {
    const verb = phrase('chat.stepInterrupted');
    return { ...THINKING, verb, state, note: interruption };
  }
  if (titleKind === 'compaction') return compactionFact(row, state, row.compaction);

  const isTitled = titleKind !== undefined && titleKind !== 'tool';
  const skillOfText = isTitled && !/\s/.test(text) ? skillNamedBy(text) : undefined;
  if (isTitled && !skillOfText) return plainFact(row, state);
  if (toolName) return toolFact(row, toolName, state, now);
  const skill = row.skillId ?? skillNamedBy(stepTitle) ?? skillOfText;
  return skill ? skillFact(row, skill, state) : plainFact(row, state);
}

function toolFact(row: StepRow, toolName: string, state: StepState, now: number): StepFact {
  const sign = toolGlyph(toolName) ?? DEFAULT_TOOL_GLYPH;
  const note = noteOf(row, state);
  // The verbs of a tool would say that something was done.
  if (row.notRun) return { ...sign, verb: toolLabelText(toolName), state, note };
  const waited = taskOutputFact(row, now);
  if (waited) {
    const { stopwatch, live, ...said } = waited;
    // While it waits the stopwatch says so, and not the sign of a running step.
    return { ...(stopwatch ? STOPWATCH : sign), ...said, state: live ? 'done' : state };
  }
  const { verb, object } = toolVerb(toolName, state, objectOf(row, toolName));
  const namesItsPages = toolName === 'web_fetch' && object !== undefined;
  const tellsFacts = state === 'done' && !namesItsPages;
  return {
    ...sign,
    verb: isBrokenOff(row) ? toolLabelText(toolName) : verb,
    object,
    meta: metaOf(row, toolName, state, now),
    state,
    note: note ?? (tellsFacts ? factsNoteOf(toolName, row.facts ?? {}) : undefined),
  };
}

const STOPWATCH: ToolGlyph = { glyph: 'chrono', family: 'autre' };

function objectOf({ stepTitle, toolArgs }: StepRow, toolName: string): FactText | undefined {
  const titled = titleObject(stepTitle, toolName);
  if (!isCommandTool(toolName)) {
    if (titled !== undefined) return literal(titled);
    return toolObjectText(toolName, toolArgs) ?? argsObject(toolName, toolArgs);
  }
  const command = toolArgs?.['command'] ?? titled;
  const summary = typeof command === 'string' ? commandSummary(command) : undefined;
  return summary === undefined ? undefined : literal(summary);
}

/** How long it takes or took, and how much it has written. */
function metaOf(row: StepRow, toolName: string, state: StepState, now: number) {
  const { startedAt, completedAt, facts } = row;
  if (state === 'running') {
    const size = facts?.bytes;
    const elapsed = startedAt === undefined ? 0 : now - startedAt;
    return joined([
      elapsed < 1_000 ? undefined : literal(elapsedText(elapsed)),
      size ? phrase('chat.facts.size', { size: { bytes: size } }) : undefined,
    ]);
  }
  return isCommandTool(toolName) && startedAt !== undefined && completedAt !== undefined
    ? literal(durationText(completedAt - startedAt))
    : undefined;
}

function skillFact(row: StepRow, skillId: string, state: StepState): StepFact {
  const skill = skillId.toLowerCase();
  const known = isSkill(skill);
  const object = titleObject(row.stepTitle, skill);
  const failed = !known && state === 'error';
  return {
    ...(skillGlyph(skill) ?? DEFAULT_TOOL_GLYPH),
    verb: known
      ? phrase(isBrokenOff(row) ? `skill.name.${skill}` : `uxSkillVerbs.${skill}.${state}`)
      : literal(readableName(skillId)),
    meta: object === undefined ? undefined : literal(object),
    state,
    note: noteOf(row, state) ?? (failed ? phrase('chat.liveWork.fallbackToolFailed') : undefined),
  };
}

/** A step that is neither a tool nor a skill: its own words, or what can be said of any step. */
function plainFact(row: StepRow, state: StepState): StepFact {
  const text = row.text.trim();
  const title = stepTitleText(row);
  const sign = title ? THINKING : (CATEGORY_GLYPHS.get(row.category) ?? DEFAULT_TOOL_GLYPH);
  const words = saysNothing(text) ? phrase(`chat.stepDone.${state}`) : literal(text);
  return {
    ...(isStopping(row.titleKind) ? STOP : sign),
    verb: title ?? words,
    state,
    note: noteOf(row, state),
  };
}

const STOP: ToolGlyph = { glyph: 'stop', family: 'autre' };
const THINKING: ToolGlyph = { glyph: 'thinking', family: 'autre' };

const ATTENTION: ToolGlyph = { glyph: 'attention', family: 'autre' };

const CATEGORY_GLYPHS = new Map<string, ToolGlyph>([
  ['intent', THINKING],
  ['trace', THINKING],
  ['plan', { glyph: 'todo', family: 'taches' }],
  ['lifecycle', { glyph: 'activity', family: 'autre' }],
  ['memory', { glyph: 'memory', family: 'autre' }],
  ['info', { glyph: 'info', family: 'autre' }],
  ['question', { glyph: 'help', family: 'autre' }],
  ['attention', ATTENTION],
  ['error', ATTENTION],
]);

/** The text is missing, only an id, or a word that fits any step. */
function saysNothing(text: string): boolean {
  return labelOrNull(text) === null || /^(?:step|action|task|tool|running|done)[.…]*$/i.test(text);
}

/** Why it was not run or failed; or, while it runs, how it gets on and whether that takes too long. */
function noteOf(row: StepRow, state: StepState): FactText | undefined {
  const { notRun, liveMessage, stalledBudgetMs } = row;
  if (notRun) return typeof notRun === 'string' ? literal(notRun) : phrase('chat.facts.notRun');
  if (isBrokenOff(row)) return phrase('chat.interrupted.run');
  if (state === 'error') return failureNote(row);
  if (state !== 'running') return undefined;
  const stalled =
    stalledBudgetMs === undefined
      ? undefined
      : phrase('chat.toolStalled.note', { budget: toolBudget(stalledBudgetMs) });
  return joined([liveMessage ? literal(liveMessage) : undefined, stalled], ' ');
}

/** Nobody knows what came of it, so the verbs of what was done would claim too much. */
function isBrokenOff({ brokenOff = false, completedAt }: StepRow): boolean {
  return brokenOff && completedAt === undefined;
}

/** What refused the call says it in words of its own; else the tool's. */
function failureNote({ facts = {}, errorMessage }: StepRow): FactText | undefined {
  const told = toolErrorNote(errorMessage);
  return FACT_FORMATTERS.m365Refusal(facts) ?? (told === undefined ? undefined : literal(told));
}
