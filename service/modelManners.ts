import type { Answers, ModelRequest, Reply, Said } from './testModel.ts';

/** What becomes of the answers of a good model where servers or models have a way of their own. */
export type Manner = (answers: Answers) => Answers;

/** A server whose model reads so many tokens, and which refuses more. Not every one says how many. */
export const refusesBeyond = (
  tokens: number,
  says = `the request exceeds the available context size (${tokens} tokens)`,
): Manner => refusing((request) => tokensIn(request) > tokens, says);

/** A server that reads only the end of what is too long, and says nothing about it. */
export const cutsBeyond =
  (tokens: number): Manner =>
  (answers) =>
  (request, index) => {
    let room = tokens - tokensIn({ ...request, messages: [] });
    const messages = request.messages.toReversed().flatMap((message) => {
      const most = Math.max(room, 0) * LETTERS_A_TOKEN;
      room -= message.content.length / LETTERS_A_TOKEN;
      return most > 0 ? { ...message, content: message.content.slice(-most) } : [];
    });
    return answers({ ...request, messages: messages.toReversed() }, index);
  };

/** A server that first has others to serve, so many times, and says how many seconds that takes. */
export const busyFor = (seconds: number, times = 1): Manner =>
  first(...Array.from({ length: times }, () => busy(seconds)));

/** A server that looks the key up for so many milliseconds. */
export const refusesKeyAfter = (after: number): Manner =>
  always({ status: 401, body: errorOf('Incorrect API key', 'invalid_api_key'), after });

/** The ways of real servers and models, each by its name, for `startTestModel(MANNERS.…(answers))`. */
export const MANNERS = {
  refusesKey: refusesKeyAfter(0),
  hasNoSuchModel: always(refusal(404, 'The model does not exist')),
  hasNoCredit: always({ status: 429, body: errorOf('Your credit is used up', 'no_quota') }),
  refusesLongQuestions: refusesBeyond(8_000),
  refusesLongQuestionsWithoutNumber: refusesBeyond(8_000, 'Prompt is too long'),
  cutsLongQuestions: cutsBeyond(8_000),
  refusesTools: refusing((request) => 'tools' in request, 'small does not support tools'),
  refusesEffort: refusing(
    (request) => 'reasoning_effort' in request,
    'Unknown parameter: reasoning_effort',
  ),

  isBusy: busyFor(1),
  isAlwaysBusy: always(busy(0)),
  isLoading: first(refusal(503, 'Loading model')),
  hasFault: always(refusal(500, 'Out of memory')),

  saysNothing: always([]),
  onlyThinks: always([{ think: 'What could they mean?' }]),
  doesNotStream: saying(inOnePiece),
  thinksInTags: saying((said) =>
    inPieces(said.map((one) => (isThought(one) ? `<think>\n${one.think}\n</think>\n\n` : one))),
  ),

  /** Each of these is cut in the middle of its first text, and goes on where it is asked to. */
  breaksOff: interrupted((half) => ({ breaksOff: [half] })),
  stalls: interrupted((half) => [half, { until: new Promise(() => {}) }]),
  errsInTheMiddle: interrupted((half) => [half, { raw: `data: ${errorOf('Overloaded')}\n\n` }]),
  endsByLength: interrupted((half) => ({ says: [half], finish: 'length' })),

  writesCalls: writing((call) => `<tool_call>\n${call}\n</tool_call>`),
  writesCallsInFences: writing((call) => `\n\`\`\`xml\n<tool_call>\n${call}\n</tool_call>\n\`\`\``),
  writesCallsAsFences: writing((call) => `\n\`\`\`tool_call\n${call}\n\`\`\``),
  writesCallsAsTags: saying((said) =>
    inPieces(said.map((one) => (isCall(one) ? inTags(one) : one))),
  ),
  sendsArgumentsAsRecords: saying((said) => said.map((one) => (isCall(one) ? asRecord(one) : one))),

  slipsThreeTimesAtOnce: first(
    ['a.md', 'b.md', 'c.md'].map((file) => ({ call: 'read', args: { file_name: file } })),
  ),
  breaksArguments: first([{ call: 'write', args: '{"path": "note.md", "text": "It' }]),
  callsUnknownTools: first([{ call: 'open_browser', args: { url: 'https://example.org' } }]),
  repeatsItself: always([{ call: 'LS', args: { path: '/' } }]),
} satisfies Record<string, Manner>;

function always(reply: Reply): Manner {
  return () => () => reply;
}

/** These come before everything that the model says by itself. */
function first(...replies: Reply[]): Manner {
  return (answers) => {
    let asked = 0;
    return (request) => {
      const index = asked;
      asked += 1;
      return replies[index] ?? answers(request, index - replies.length);
    };
  };
}

/** What is refused never reaches the model, which counts only what it answers. */
function refusing(isRefused: (request: ModelRequest) => boolean, says: string): Manner {
  return (answers) => {
    let answered = 0;
    return (request) => {
      if (isRefused(request)) return refusal(400, says);
      answered += 1;
      return answers(request, answered - 1);
    };
  };
}

/** The model says the same, in another form. */
function saying(form: (said: readonly Said[]) => Reply): Manner {
  return (answers) => (request, index) => {
    const reply = answers(request, index);
    return 'length' in reply ? form(reply) : reply;
  };
}

function interrupted(end: (half: string) => Reply): Manner {
  return (answers) => {
    let whole: string | undefined;
    let isOver = false;
    return (request, index) => {
      if (isOver) return answers(request, index);
      if (whole !== undefined) {
        isOver = true;
        const told = request.messages.findLast(({ role }) => role === 'assistant')?.content ?? '';
        return [whole.startsWith(told) ? whole.slice(told.length) : whole];
      }
      const reply = answers(request, index);
      const text = 'length' in reply ? reply.filter((one) => typeof one === 'string').join('') : '';
      if (text === '') return reply;
      whole = text;
      return end(text.slice(0, text.length / 2));
    };
  };
}

type Call = Extract<Said, { call: string }>;
const isCall = (one: Said): one is Call => typeof one === 'object' && 'call' in one;
const isThought = (one: Said): one is { think: string } =>
  typeof one === 'object' && 'think' in one;

/** Calls stand in the text. */
function writing(write: (call: string) => string): Manner {
  return saying((said) =>
    inPieces(
      said.map((one) =>
        isCall(one) ? write(JSON.stringify({ name: one.call, arguments: one.args })) : one,
      ),
    ),
  );
}

function inTags({ call, args }: Call): string {
  const parameters = Object.entries(args).map(
    ([name, value]) =>
      `<parameter=${name}>\n${typeof value === 'string' ? value : JSON.stringify(value)}\n</parameter>`,
  );
  return `<tool_call>\n<function=${call}>\n${parameters.join('\n')}\n</function>\n</tool_call>`;
}

/** A few letters at a time, so that no tag comes whole. */
function inPieces(said: readonly Said[]): readonly Said[] {
  return said.flatMap((one): readonly Said[] =>
    typeof one === 'string' ? (one.match(/[^]{1,5}/g) ?? []) : [one],
  );
}

function asRecord({ call, args }: Call): Said {
  const tool_calls = [{ function: { name: call, arguments: args } }];
  return { raw: `data: ${JSON.stringify({ choices: [{ delta: { tool_calls } }] })}\n\n` };
}

function inOnePiece(said: readonly Said[]): Reply {
  const calls = said.filter(isCall).map(({ call, args }, index) => ({
    id: `call_${index}`,
    type: 'function',
    function: { name: call, arguments: JSON.stringify(args) },
  }));
  const message = {
    role: 'assistant',
    content: said.filter((one) => typeof one === 'string').join(''),
    ...(calls.length > 0 && { tool_calls: calls }),
  };
  const finish_reason = calls.length > 0 ? 'tool_calls' : 'stop';
  return {
    status: 200,
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ choices: [{ message, finish_reason }] }),
  };
}

function busy(seconds: number): Reply {
  return {
    status: 429,
    headers: { 'retry-after': String(seconds) },
    body: errorOf('Too many requests'),
  };
}

function refusal(status: number, says: string): Reply {
  return { status, body: errorOf(says) };
}

function errorOf(message: string, code?: string): string {
  return JSON.stringify({ error: { message, code } });
}

const LETTERS_A_TOKEN = 4;

/** Pictures count apart, and not by their letters. */
function tokensIn({ messages, tools = [] }: ModelRequest): number {
  const read = messages.map((message) => ('shown' in message ? message.content : message));
  return JSON.stringify([read, tools]).length / LETTERS_A_TOKEN;
}
