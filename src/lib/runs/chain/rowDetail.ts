import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import {
  isRecord,
  listAt,
  payloadOf,
  recordAt,
  textAt,
  type Payload,
} from '#lib/bridge/runEvents/payload.ts';
import { todoItemsOf, type TodoItem } from '../kinds/todo/todoKind.ts';
import { answeredWords } from '../interrupts/answeredWords.ts';
import { askedWords } from '../interrupts/askedWords.ts';
import { isThought, LONGEST_TEXT, wordsOf } from './chainRowText.ts';
import { pushedFiles, sourceIn, type Source } from './rowLinks.ts';
import type { ChainStepFields } from './stepFields.ts';

/** What a row has to show beyond its line. */
export interface RowDetail {
  texts: readonly string[];
  todos: readonly TodoItem[];
  files: readonly string[];
  sources: readonly Source[];
}

const LONGEST_THOUGHT = 60;
export const LONGEST_REASON = 60;

/** Undefined for a row whose line says it all. */
export function rowDetail(
  event: RunEvent,
  { thought = '', reason = '', ...fields }: ChainStepFields,
  t: Translate,
): RowDetail | undefined {
  const payload = payloadOf(event);
  const words = wordsOf(event, fields);
  const detail = {
    texts: [
      ...(isThought(event) && thought.length > LONGEST_THOUGHT ? [thought] : []),
      ...(reason.length > LONGEST_REASON ? [reason] : []),
      ...(words.length > LONGEST_TEXT ? [words] : []),
      ...askedWords(payload['payload'], t),
      ...answeredWords(payload['payload'], payload['response'], t),
    ],
    todos: todosOf(payload),
    files: filesOf(payload),
    sources: listAt(payload, 'results').flatMap((page) =>
      isRecord(page) ? (sourceIn(page) ?? []) : [],
    ),
  };
  return Object.values(detail).some((part) => part.length > 0) ? detail : undefined;
}

function todosOf(payload: Payload): readonly TodoItem[] {
  const args = recordAt(payload, 'toolArgs');
  const { todos = args['todos'] } = payload;
  return Array.isArray(todos) ? todoItemsOf(todos) : [];
}

/** A single file that was handed over stands on the line itself. */
function filesOf(payload: Payload): string[] {
  const pushed = pushedFiles(payload);
  const attached = listAt(payload, 'attachments').flatMap((file) =>
    isRecord(file) ? (textAt(file, 'relPath') ?? textAt(file, 'path') ?? []) : [],
  );
  return pushed.length > 1 ? [...pushed, ...attached] : attached;
}
