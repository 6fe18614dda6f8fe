import * as v from 'valibot';
import type { Service } from '../../common/service.ts';
import { messageSchema, type ModelCall, type ModelMessage } from '../../model/messages.ts';

const turnsSchema = v.array(
  v.pipe(
    v.object({ message: v.pipe(v.string(), v.parseJson(), messageSchema) }),
    v.transform(({ message }) => message),
  ),
);

/** What a model read and said in a run, as it gets it back. */
export function turnsOf({ database: { sql } }: Service, runId: string): ModelMessage[] {
  return v.parse(
    turnsSchema,
    sql.all`SELECT message FROM run_turns WHERE run_id = ${runId} ORDER BY id`,
  );
}

export function addTurn({ database: { sql } }: Service, runId: string, turn: ModelMessage): void {
  sql.run`INSERT INTO run_turns (run_id, message) VALUES (${runId}, ${JSON.stringify(turn)})`;
}

/** Takes out of the history what a call was made with. */
export function forgetArguments(
  { database: { sql } }: Service,
  runId: string,
  callId: string,
): void {
  const last = sql.get`SELECT id, message FROM run_turns
    WHERE run_id = ${runId} AND message ->> '$.role' = 'assistant' ORDER BY id DESC LIMIT 1`;
  if (!last) return;
  const message = v.parse(v.pipe(v.string(), v.parseJson(), messageSchema), last['message']);
  if (message.role !== 'assistant') return;
  const calls = message.tool_calls?.map((call) =>
    call.id === callId ? { ...call, function: { ...call.function, arguments: '{}' } } : call,
  );
  sql.run`UPDATE run_turns SET message = ${JSON.stringify({ ...message, tool_calls: calls })}
    WHERE id = ${Number(last['id'])}`;
}

/** The first call of the last answer that has no result yet, and its place among them. */
export function openCall(
  turns: readonly ModelMessage[],
): { call: ModelCall; place: number } | undefined {
  const asked = turns.findLastIndex(({ role }) => role === 'assistant');
  const answer = turns[asked];
  const done = resultsOf(turns, asked);
  const calls = answer?.role === 'assistant' ? (answer.tool_calls ?? []) : [];
  const place = calls.findIndex(({ id }) => !done.has(id));
  const call = calls[place];
  return call && { call, place };
}

/** The calls that the model made in the same answer, and which come later. */
export function callsAfter(
  turns: readonly ModelMessage[],
  { id }: ModelCall,
): readonly ModelCall[] {
  const answer = turns.findLast(({ role }) => role === 'assistant');
  const calls = answer?.role === 'assistant' ? (answer.tool_calls ?? []) : [];
  return calls.slice(calls.findIndex((call) => call.id === id) + 1);
}

/** The results of the calls of one answer, by call. Some servers use the same ids in every answer. */
export function resultsOf(turns: readonly ModelMessage[], asked: number): Map<string, string> {
  const later = turns.slice(asked + 1);
  const next = later.findIndex(({ role }) => role === 'assistant');
  return new Map(
    later
      .slice(0, next === -1 ? undefined : next)
      .flatMap((turn) => (turn.role === 'tool' ? [[turn.tool_call_id, turn.content]] : [])),
  );
}

const ROUNDS = 3;

/** Whether the last call was made, with the same result, so often that nothing new comes of it. */
export function goesInCircles(turns: readonly ModelMessage[]): boolean {
  const made = turns.flatMap((turn, asked) => {
    if (turn.role !== 'assistant' || !turn.tool_calls) return [];
    const results = resultsOf(turns, asked);
    const calls = turn.tool_calls.flatMap(({ id, function: { name, arguments: args } }) =>
      results.has(id) ? JSON.stringify([name, args, results.get(id)]) : [],
    );
    // What stands twice in one answer was written before the model had read the first result.
    return [...new Set(calls)];
  });
  return made.filter((one) => one === made.at(-1)).length >= ROUNDS;
}
