import { once } from 'node:events';
import { createServer, type ServerResponse } from 'node:http';
import { setTimeout } from 'node:timers/promises';
import * as v from 'valibot';
import { jsonIn } from '#lib/core/jsonIn.ts';
import { messageSchema } from './model/messages.ts';

/** One thing that a model says: a text is a piece of its answer, and a number a pause in milliseconds. */
export type Said =
  | string
  | number
  | { think: string }
  | { call: string; args: object | string }
  /** Waits for something else to happen. */
  | { until: Promise<unknown> }
  /** Written as it stands. */
  | { raw: string };

export type Reply =
  | readonly Said[]
  | { says: readonly Said[]; finish: string }
  /** Ends in the middle. */
  | { breaksOff: readonly Said[] }
  | {
      status: number;
      headers?: Record<string, string>;
      body?: string;
      /** In milliseconds. */
      after?: number;
    };

/** Words with pictures, which come in parts. */
const shownSchema = v.pipe(
  v.object({
    role: v.literal('user'),
    content: v.array(
      v.variant('type', [
        v.object({ type: v.literal('text'), text: v.string() }),
        v.object({ type: v.literal('image_url'), image_url: v.object({ url: v.string() }) }),
      ]),
    ),
  }),
  v.transform(({ role, content }) => ({
    role,
    content: content.flatMap((part) => (part.type === 'text' ? part.text : [])).join('\n'),
    shown: content.flatMap((part) => (part.type === 'text' ? [] : part.image_url.url)),
  })),
);

const requestSchema = v.looseObject({
  model: v.string(),
  messages: v.array(v.union([messageSchema, shownSchema])),
  tools: v.optional(v.array(v.looseObject({ function: v.looseObject({ name: v.string() }) }))),
});
export type ModelRequest = v.InferOutput<typeof requestSchema>;

/** What a model says to each request; `modelManners.ts` has the ways of real ones. */
export type Answers = (request: ModelRequest, index: number) => Reply;

export interface TestModel {
  /** For `startTestService`, and for `--llm`. */
  address: string;
  /** What it was asked, as it came. */
  requests: ModelRequest[];
  stop(): void;
}

/** A small server that speaks the protocol of language models, and says what it is told to say. */
export async function startTestModel(
  answer: Answers,
  models: readonly object[] = [{ id: 'small', max_model_len: 20_000 }],
): Promise<TestModel> {
  const requests: ModelRequest[] = [];
  const server = createServer((request, response) => {
    const chunks: Buffer[] = [];
    request.on('data', (chunk: Buffer) => chunks.push(chunk));
    request.on('end', () => {
      if (request.url === '/v1/models') {
        response.end(JSON.stringify({ data: models }));
        return;
      }
      const asked = v.parse(requestSchema, jsonIn(Buffer.concat(chunks).toString()));
      requests.push(asked);
      void send(response, answer(asked, requests.length - 1));
    });
  });
  server.listen(0, '127.0.0.1');
  await once(server, 'listening');
  const place = server.address();
  return {
    address: `http://127.0.0.1:${typeof place === 'object' && place?.port}/v1`,
    requests,
    stop() {
      server.close();
      server.closeAllConnections();
    },
  };
}

async function send(response: ServerResponse, reply: Reply): Promise<void> {
  if ('status' in reply) {
    if (reply.after) await setTimeout(reply.after);
    response.writeHead(reply.status, reply.headers);
    response.end(reply.body);
    return;
  }
  const says = 'says' in reply ? reply.says : 'breaksOff' in reply ? reply.breaksOff : reply;
  response.writeHead(200, { 'Content-Type': 'text/event-stream' });
  response.flushHeaders();
  const write = (data: object) => response.write(`data: ${JSON.stringify(data)}\n\n`);
  let calls = 0;
  for (const said of says) {
    if (typeof said === 'number') await setTimeout(said);
    else if (typeof said === 'string') write(pieceOf({ content: said }));
    else if ('think' in said) write(pieceOf({ reasoning_content: said.think }));
    else if ('until' in said) await said.until;
    else if ('raw' in said) response.write(said.raw);
    else {
      for (const piece of piecesOfCall(said, calls)) write(pieceOf({ tool_calls: [piece] }));
      calls += 1;
    }
  }
  if ('breaksOff' in reply) {
    // What was written gets through first.
    await setTimeout(20);
    response.destroy();
    return;
  }
  const finish = 'finish' in reply ? reply.finish : calls > 0 ? 'tool_calls' : 'stop';
  write({ choices: [{ delta: {}, finish_reason: finish }] });
  write({ choices: [], usage: { prompt_tokens: 4_000, completion_tokens: 1_000 } });
  response.end('data: [DONE]\n\n');
}

function pieceOf(delta: object): object {
  return { choices: [{ index: 0, delta, finish_reason: null }] };
}

/** The name first, and then the arguments in pieces. */
function piecesOfCall({ call, args }: { call: string; args: object | string }, index: number) {
  const json = typeof args === 'string' ? args : JSON.stringify(args);
  return [
    { index, id: `call_${index}`, type: 'function', function: { name: call, arguments: '' } },
    ...(json.match(/[^]{1,20}/g) ?? []).map((part) => ({ index, function: { arguments: part } })),
  ];
}
