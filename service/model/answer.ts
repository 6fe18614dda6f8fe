import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import type { ModelCall } from './messages.ts';
import { splitThoughts } from './thoughtTags.ts';
import { splitCalls, type SchemaOf } from './writtenCalls.ts';

const maybe = <Schema extends v.GenericSchema>(schema: Schema) =>
  v.fallback(v.nullish(schema), undefined);
const text = maybe(v.string());
const count = v.fallback(v.number(), 0);

const callPiece = v.object({
  index: maybe(v.number()),
  id: text,
  function: maybe(
    v.object({
      name: text,
      // Some servers send them as the record that they stand for.
      arguments: maybe(
        v.union([
          v.string(),
          v.pipe(v.record(v.string(), v.unknown()), v.transform(JSON.stringify)),
        ]),
      ),
    }),
  ),
});
type CallPiece = v.InferOutput<typeof callPiece>;

const delta = maybe(
  v.object({
    content: text,
    reasoning_content: text,
    reasoning: text,
    tool_calls: maybe(v.array(callPiece)),
  }),
);

/** One piece of an answer. A server that does not stream sends one, with a `message`. */
export const pieceSchema = v.object({
  choices: maybe(v.array(v.object({ delta, message: delta, finish_reason: text }))),
  usage: maybe(v.object({ prompt_tokens: count, completion_tokens: count })),
  error: maybe(v.unknown()),
});
export type AnswerPiece = v.InferOutput<typeof pieceSchema>;

/** What there is to tell while an answer comes. */
export type Coming =
  | { kind: 'reasoning' | 'text'; words: string }
  /** A call whose arguments are not complete. */
  | { kind: 'call'; place: number; name: string; json: string };

export interface Answer {
  /** As they came, and how. */
  thoughts: { as: 'reasoning_content' | 'reasoning' | 'tags'; text: string } | undefined;
  calls: readonly ModelCall[];
  /** It ended because it became too long. */
  cut: boolean;
  /** The tokens that it took, all in all; undefined when the server does not say. */
  tokens: number | undefined;
}

/**
 * In letters. A longer call is cut to its beginning, which nobody can carry out, and ends the answer: it would be in
 * everybody's way with each further turn.
 */
const LONGEST_ARGUMENTS = 1024 * 1024;
const CUT_TO = 1000;

/** Puts an answer together from its pieces, and tells what comes. */
export function gatherAnswer(tell: (coming: Coming) => void, schemaOf: SchemaOf) {
  const calls: ModelCall[] = [];
  const places = new Map<number, ModelCall>();
  const begun = new Set<string>();
  let thoughts: Answer['thoughts'];
  let finish: string | undefined;
  let isFull = false;
  let tokens: number | undefined;

  const say = (kind: 'reasoning' | 'text', words: string) => {
    // Templates of models leave empty lines before both.
    const shown = begun.has(kind) ? words : words.trimStart();
    if (shown === '') return;
    begun.add(kind);
    tell({ kind, words: shown });
  };
  const think = (as: NonNullable<Answer['thoughts']>['as'], words: string) => {
    thoughts = { as, text: (thoughts?.text ?? '') + words };
    say('reasoning', words);
  };
  let written: ModelCall | undefined;
  const text = splitCalls(
    {
      text: (words) => say('text', words),
      call({ name, json }, isWhole) {
        written ??= newCall(calls);
        written.function = { name, arguments: json };
        tell({ kind: 'call', place: calls.indexOf(written), name, json });
        if (isWhole) written = undefined;
      },
    },
    schemaOf,
    LONGEST_ARGUMENTS,
  );
  const content = splitThoughts((kind, words) => {
    if (kind === 'text') text.take(words);
    else if (words !== '') think('tags', words);
  });

  return {
    take({ choices, usage }: AnswerPiece) {
      if (usage) tokens = usage.prompt_tokens + usage.completion_tokens || undefined;
      const [choice] = choices ?? [];
      const coming = choice?.delta ?? choice?.message;
      finish = choice?.finish_reason || finish;
      if (coming?.reasoning_content) think('reasoning_content', coming.reasoning_content);
      else if (coming?.reasoning) think('reasoning', coming.reasoning);
      if (coming?.content) content.take(coming.content);
      if (text.isOver) {
        finish ??= 'stop';
        isFull = true;
        return;
      }
      for (const piece of coming?.tool_calls ?? []) {
        const call = callOf(piece, calls, places);
        if (call.function.arguments.length > LONGEST_ARGUMENTS) {
          call.function.arguments = call.function.arguments.slice(0, CUT_TO);
          finish = 'length';
          isFull = true;
          return;
        }
        tell({
          kind: 'call',
          place: calls.indexOf(call),
          name: call.function.name,
          json: call.function.arguments,
        });
      }
    },
    /** Nothing that is still to come is wanted. */
    get isFull() {
      return isFull;
    },
    get finished() {
      return finish !== undefined;
    },
    end(): Answer {
      content.end();
      text.end();
      return { thoughts, calls, cut: finish === 'length', tokens };
    },
  };
}

/** The call that a piece belongs to, with the piece in it: by its place, else by order. */
function callOf(piece: CallPiece, calls: ModelCall[], places: Map<number, ModelCall>): ModelCall {
  const { index, id, function: called } = piece;
  const known = index == null ? calls.at(-1) : places.get(index);
  // Some give every call the same place, or none; then another id or name begins another one.
  const isOther = known && id && known.id !== id && called?.name;
  const isNext = index == null && called?.name && known?.function.name && known.id !== id;
  const call = known && !isOther && !isNext ? known : newCall(calls, id);
  if (call !== known && index != null) places.set(index, call);
  call.function.name ||= called?.name ?? '';
  call.function.arguments += called?.arguments ?? '';
  return call;
}

function newCall(calls: ModelCall[], id?: string | null): ModelCall {
  const call: ModelCall = {
    id: id || `call_${randomUUID()}`,
    type: 'function',
    function: { name: '', arguments: '' },
  };
  calls.push(call);
  return call;
}
