import { jsonIn } from '#lib/core/jsonIn.ts';
import type { Service } from '../../common/service.ts';
import type { ModelMessage } from '../../model/messages.ts';
import type { Question } from '../../model/modelServer.ts';
import { readMessages } from '../../threads/messages.ts';
import { plannedIn, talkOf, type Run, type Thinking } from '../runs.ts';
import { lastWordIn } from './cutAnswer.ts';
import { fitWindow, lettersIn, tokensIn } from './fitWindow.ts';
import { instructionsFor } from './instructions.ts';
import { asMaterial, withLessMaterial } from './material.ts';
import { offeredTools } from './offeredTools.ts';
import { roomForPictures } from './pictures.ts';
import { resultsOf, turnsOf } from './turns.ts';

export interface Asking extends Question {
  /** Where the answer goes on in the text under way, when that was cut. */
  from: number | undefined;
  /** How many pictures there is room for. */
  shown: number;
  /** What the question takes: all of it, and what every turn carries. */
  tokens: { fixed: number; all: number };
}

/** The answer takes the rest. */
const SHARE_TO_READ = 0.75;

/** Everything that the model gets to read for its next answer. */
export function questionFor(
  service: Service,
  run: Run,
  thinking: Thinking,
  window: number,
): Asking {
  const tools = offeredTools(service, run);
  const instructions: ModelMessage = { role: 'system', content: instructionsFor(service, run) };
  const fixed = tokensIn(instructions) + tokensIn(tools);
  const room = Math.max(window * SHARE_TO_READ - fixed, window / 4);
  const { writing } = run;
  const from = writing?.kind === 'text' ? lastWordIn(writing.text) : undefined;
  const told = writing ? thinking.said + writing.text.slice(0, from) : '';
  const own = [...turnsOf(service, run.id), ...(from !== undefined && told ? goOnAfter(told) : [])];
  const earlier = earlierTurns(service, run, room);
  const pictures = roomForPictures([...earlier, ...own], room);
  const turns = fitWindow(
    complete(run, earlier).map(withoutThoughts),
    complete(run, own).map((turn) =>
      turn.role === 'user'
        ? { ...turn, content: withLessMaterial(run, turn.content, lettersIn(room / 2)) }
        : turn,
    ),
    room - pictures.tokens,
  );
  const messages = joined([instructions, ...turns]);
  const { tier, effort } = thinking;
  return {
    tier,
    effort,
    messages,
    tools,
    from,
    shown: pictures.count,
    tokens: { fixed, all: tokensIn(messages) + tokensIn(tools) + pictures.tokens },
  };
}

function goOnAfter(told: string): ModelMessage[] {
  return [
    { role: 'assistant', content: told },
    {
      role: 'user',
      content:
        '(Your answer was cut off there, and the person has read it so far. Go on with the very next word. Repeat nothing, and say nothing about the interruption.)',
    },
  ];
}

const PAGE = 100;

/** What was said before the run, the oldest first, as far back as there may be room for it. */
function earlierTurns(service: Service, run: Run, room: number): ModelMessage[] {
  const { accountId, task } = run;
  // A task comes with its last results, and would else cost more each time.
  if (task?.isWatch) return [];
  const parts: ModelMessage[][] = [];
  const known = new Set([run.id, ...(task ? plannedIn(service, run) : [])]);
  let size = 0;
  let before: number | undefined;
  do {
    const { messages, next } = readMessages(service, accountId, talkOf(run), PAGE, before);
    for (const { role, content, runId, said } of messages) {
      if (role === 'system' || (runId && known.has(runId)) || said?.readAt === null) continue;
      const turns = runId ? turnsOf(service, runId) : [];
      if (runId && turns.length > 0) known.add(runId);
      const part = turns.length > 0 ? turns : [{ role, content }];
      parts.unshift(part);
      size += tokensIn(part);
    }
    before = next === undefined ? undefined : Number(next);
    // Results of tools can still be left out of it.
  } while (before !== undefined && size < 2 * room);
  return parts.flat();
}

/**
 * The turns as a server takes them: every call with arguments that can be read, and right after it its
 * result, also when it has none.
 */
function complete(run: Run, turns: readonly ModelMessage[]): ModelMessage[] {
  return turns.flatMap((turn, asked): ModelMessage[] => {
    if (turn.role === 'tool') return [];
    if (turn.role !== 'assistant' || !turn.tool_calls) return [turn];
    const results = resultsOf(turns, asked);
    const calls = turn.tool_calls.map((call) => {
      const { name, arguments: json } = call.function;
      return { ...call, function: { name, arguments: isRecord(jsonIn(json)) ? json : '{}' } };
    });
    return [
      { ...turn, tool_calls: calls },
      ...calls.map(({ id, function: { name } }): ModelMessage => {
        const result = results.get(id) ?? 'Not carried out: the work was stopped before.';
        return { role: 'tool', tool_call_id: id, content: asMaterial(run, name, result) };
      }),
    ];
  });
}

function isRecord(value: unknown): boolean {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Only the thoughts of the present run are of use, and some servers insist on those. */
function withoutThoughts(turn: ModelMessage): ModelMessage {
  if (turn.role !== 'assistant') return turn;
  const { reasoning: _, reasoning_content: _2, content, ...rest } = turn;
  return { ...rest, content: content.replace(/^<think>[^]*?<\/think>\s*/, '') };
}

/** Some models take neither two turns of one side in a row, nor an agent that speaks first. */
function joined(messages: readonly ModelMessage[]): ModelMessage[] {
  const result: ModelMessage[] = [];
  for (const message of messages) {
    const last = result.at(-1);
    if (message.role === 'assistant' && last?.role === 'system') {
      result.push({ role: 'user', content: '(What was said before is left out.)' });
    }
    const isSame =
      last?.role === message.role &&
      message.role !== 'tool' &&
      !(last.role === 'assistant' && last.tool_calls);
    if (!isSame || !last) {
      result.push(message);
      continue;
    }
    const pictures = [last, message].flatMap((one) =>
      one.role === 'user' ? (one.pictures ?? []) : [],
    );
    const both = { ...last, ...message, content: `${last.content}\n\n${message.content}` };
    result[result.length - 1] =
      both.role === 'user' && pictures.length > 0 ? { ...both, pictures } : both;
  }
  return result;
}
