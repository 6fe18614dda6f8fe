import type { BlockJson, FlowJson } from '@dovrane/engines/lessons/together/flow.ts';
import type { EditorState } from '@tiptap/pm/state';
import { idOf } from '../document/nodeIds.ts';
import { blockAt } from '../view/blockCommands.ts';

export interface AssistantMessage {
  role: 'user' | 'assistant';
  text: string;
}

/** Where somebody is in a lesson when they ask. */
export interface AssistantContext {
  flow: FlowJson;
  /** Empty in a lesson without sections. */
  sectionId: string;
  /** Of the chosen block, in its section. */
  selectedIndex: number | null;
  selectedBlock?: BlockJson;
  locale: string;
}

export interface AssistantRequest {
  message: string;
  /** What was said before. */
  history: readonly AssistantMessage[];
  signal: AbortSignal;
  context: AssistantContext;
}

/** Answers in pieces, as they come. */
export type Assistant = (request: AssistantRequest) => AsyncIterable<string>;

export function assistantContext(
  flow: FlowJson,
  state: EditorState | undefined,
  locale: string,
): AssistantContext {
  const place = state && blockAt(state);
  if (!place) return { flow, sectionId: flow.sections[0]?.id ?? '', selectedIndex: null, locale };
  const sectionId = idOf(state.selection.$from.node(1));
  const section = flow.sections.find(({ id }) => id === sectionId);
  const selectedBlock = section?.blocks[place.index];
  return {
    flow,
    sectionId,
    selectedIndex: place.index,
    ...(selectedBlock && { selectedBlock }),
    locale,
  };
}
