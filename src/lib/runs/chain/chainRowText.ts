import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { payloadOf, textAt } from '#lib/bridge/runEvents/payload.ts';
import { stepStateOf } from '#lib/bridge/runEvents/steps.ts';
import { eventTextOf, stepStatusLabel } from '../sentences/chainWords.ts';
import { cutText } from '../sentences/cutText.ts';
import { factTextIn } from '../sentences/factText.ts';
import type { StopAttribution } from '../sentences/runEndings.ts';
import { skillLabel } from '../sentences/skills.ts';
import { interruptionText, stepTitleText } from '../sentences/stepTitles.ts';
import { chainEventSentence } from './chainEventSentence.ts';
import type { ChainWording } from './chainWording.ts';
import type { ChainStepFields } from './stepFields.ts';
import { runChainToolVerb } from './toolClass.ts';

const LONGEST_THOUGHT = 110;
export const LONGEST_TEXT = 80;

/** What a row of the chain says. */
export function chainRowText(
  event: RunEvent,
  fields: ChainStepFields,
  wording: ChainWording,
  stoppedBy?: StopAttribution,
): string {
  const { t, toolLabel } = wording;
  const { status, toolName, skillId } = fields;
  const sentence = chainEventSentence(event, wording, stoppedBy);
  if (sentence) return sentence;
  if (isThought(event)) {
    const thought = fields.thought ?? eventTextOf(event.text);
    return withText(t('runChain.thought'), cut(thought, LONGEST_THOUGHT));
  }
  const suffix = status && status !== 'done' ? ` · ${stepStatusLabel(status, t)}` : '';
  const isStep = event.eventType === 'step.update';
  const title = isStep ? stepSentence(fields, wording.locale) : undefined;
  if (title) return `${t('runChain.event.step')} · ${title}${suffix}`;
  if (event.eventType === 'tool.call_completed' && toolName) {
    return `${t('runChain.event.toolCompleted')} · ${toolLabel(toolName)}`;
  }
  const text = wordsOf(event, fields);
  const verb = runChainToolVerb(toolName ?? skillId, text, t);
  if (verb) return verb + suffix;
  return withText(eventLabel(event, fields, wording), cut(text, LONGEST_TEXT));
}

export function isThought({ eventType }: RunEvent): boolean {
  return eventType === 'thought.emitted';
}

/** What the service or the agent wrote for an event, however long. */
export function wordsOf(
  { eventType, text }: RunEvent,
  { title, thought }: ChainStepFields,
): string {
  if (eventType === 'step.update') return eventTextOf(title ?? text);
  return eventTextOf(eventType === 'effect.delivered' ? thought : text);
}

export function cut(text: string, longest: number): string {
  return text.length > longest ? `${cutText(text, longest - 3)}…` : text;
}

function withText(label: string, text: string): string {
  return text === '' ? label : `${label} · ${text}`;
}

/** What a step without a tool does: "Thought for 4.2 s". */
function stepSentence(fields: ChainStepFields, locale: string): string | undefined {
  const live = stepStateOf(fields.status) === 'running';
  const title = interruptionText(fields.titleKind) ?? stepTitleText({ ...fields, live });
  return title ? factTextIn(locale, title) : undefined;
}

/** The name of an event that has no sentence. */
function eventLabel(
  event: RunEvent,
  { toolName, skillId, status }: ChainStepFields,
  { t, toolLabel }: ChainWording,
): string {
  switch (event.eventType) {
    case 'tool.web_search_results':
      return withText(t('runChain.event.searched'), textAt(payloadOf(event), 'query') ?? '');
    case 'tool.web_fetch_url':
      if (status === 'failed') return t('runChain.event.pageNotRead');
      return t(status === 'completed' ? 'runChain.event.pageRead' : 'runChain.event.pageOpened');
    case 'report.source_cited':
      return t('runChain.event.sourceCited');
    case 'memory.recalled':
      return t('runChain.event.memoryRecalled');
    default:
      if (toolName) return toolLabel(toolName);
      return skillId ? skillLabel(skillId, t) : t('runChain.event.step');
  }
}
