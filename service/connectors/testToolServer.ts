import { once } from 'node:events';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import { setTimeout } from 'node:timers/promises';
import * as v from 'valibot';

const messageSchema = v.object({
  id: v.optional(v.number()),
  method: v.optional(v.string()),
  params: v.optional(v.looseObject({})),
});

export interface TestToolServer {
  address: string;
  /** What it was asked, with the headers. */
  requests: { method: string | undefined; params: unknown; headers: IncomingMessage['headers'] }[];
  /** Changes while it runs. */
  manner: Manner;
  /** Ends all sessions, as a new start does. */
  forget(): void;
  stop(): void;
}

export interface Manner {
  key?: string;
  name?: string;
  /** Names and what they answer to their arguments. */
  tools: Record<string, (args: unknown) => object>;
  /** In milliseconds. */
  takes?: number;
  /** Answers as a stream, and hangs up in the middle of it. */
  hangsUp?: boolean;
  /** Answers something else. */
  isPage?: boolean;
}

/** A small server that speaks the Model Context Protocol over HTTP, with sessions. */
export async function startTestToolServer(manner: Manner): Promise<TestToolServer> {
  const requests: TestToolServer['requests'] = [];
  const sessions = new Set<string>();
  /** What it has still to say to whoever comes back. */
  const owed = new Map<string, object>();
  const running: TestToolServer = {
    address: '',
    requests,
    manner,
    forget: () => sessions.clear(),
    stop,
  };

  const answer = (method: string | undefined, params: Record<string, unknown> = {}) => {
    const { tools, name = 'Harbour' } = running.manner;
    if (method === 'initialize') {
      return {
        protocolVersion: params['protocolVersion'],
        capabilities: { tools: {} },
        serverInfo: { name, version: '1' },
      };
    }
    if (method === 'tools/list') {
      // One a page.
      const names = Object.keys(tools);
      const at = Number(params['cursor'] ?? 0);
      const inputSchema = { type: 'object', properties: { day: { type: 'string' } } };
      return {
        tools: names.slice(at, at + 1).map((name) => ({ name, description: name, inputSchema })),
        ...(at + 1 < names.length && { nextCursor: String(at + 1) }),
      };
    }
    return tools[String(params['name'])]?.(params['arguments']);
  };

  const serve = async (request: IncomingMessage, response: ServerResponse) => {
    const { headers, method: verb, url } = request;
    const { key, takes = 0, hangsUp = false, isPage = false } = running.manner;
    if (isPage) return response.setHeader('Content-Type', 'text/html').end('<h1>Harbour</h1>');
    if (url === '/mcp') return response.writeHead(307, { Location: '/mcp/' }).end();
    if (key !== undefined && headers.authorization !== `Bearer ${key}`) {
      return response.writeHead(401).end(`No such key: ${headers.authorization}`);
    }
    const chunks: Buffer[] = [];
    for await (const chunk of request) chunks.push(chunk);
    const session = String(headers['mcp-session-id'] ?? '');
    if (verb === 'DELETE') return response.writeHead(sessions.delete(session) ? 200 : 404).end();
    if (verb === 'GET') {
      const rest = owed.get(String(headers['last-event-id']));
      return stream(response, `id: end\ndata: ${JSON.stringify(rest)}\n\n`);
    }
    const { id, method, params } = v.parse(
      messageSchema,
      JSON.parse(String(Buffer.concat(chunks))),
    );
    requests.push({ method, params, headers });
    if (method !== 'initialize' && !sessions.has(session)) return response.writeHead(404).end();
    if (id === undefined) return response.writeHead(202).end();
    await setTimeout(takes);
    if (method === 'initialize') {
      const opened = `session-${requests.length}`;
      sessions.add(opened);
      response.setHeader('Mcp-Session-Id', opened);
    }
    const result = answer(method, params);
    const error = { code: -32_602, message: `Unknown tool for ${headers.authorization}` };
    const message = { jsonrpc: '2.0', id, ...(result ? { result } : { error }) };
    if (hangsUp && method === 'tools/call') {
      owed.set(`begin-${id}`, message);
      return stream(response, `id: begin-${id}\nretry: 10\ndata:\n\n`);
    }
    return response.setHeader('Content-Type', 'application/json').end(JSON.stringify(message));
  };

  const server = createServer((request, response) => void serve(request, response));
  server.listen(0, '127.0.0.1');
  await once(server, 'listening');
  const place = server.address();
  running.address = `http://127.0.0.1:${typeof place === 'object' && place?.port}/mcp`;
  return running;

  function stop() {
    server.close();
    server.closeAllConnections();
  }
}

function stream(response: ServerResponse, frames: string) {
  return response.setHeader('Content-Type', 'text/event-stream').end(frames);
}
