import { once } from 'node:events';
import { createServer } from 'node:http';

/** What the server was asked, with the members of a form as texts and its files by their names. */
export interface PictureRequest {
  path: string | undefined;
  key: string | undefined;
  asked: Record<string, unknown>;
  files: readonly string[];
}

interface Reply {
  status?: number;
  headers?: Record<string, string>;
  says?: object;
  /** In place of words. */
  bytes?: Uint8Array;
}

/** A small server that speaks the protocol of "images", and answers what it is told to; `null` leaves the caller waiting. */
export async function startTestPictureServer(answer: (request: PictureRequest) => Reply | null) {
  const requests: PictureRequest[] = [];
  const givenUp = Promise.withResolvers<void>();
  const server = createServer(async (request, response) => {
    const { url: path, headers } = request;
    const type = headers['content-type'] ?? '';
    const body = new Response(Buffer.concat(await request.toArray()), {
      headers: { 'Content-Type': type },
    });
    const asked: Record<string, unknown> = {};
    const files: string[] = [];
    if (type.startsWith('multipart/')) {
      for (const [name, value] of await body.formData()) {
        if (value instanceof File) files.push(`${name}: ${value.name}`);
        else asked[name] = value;
      }
    } else if (type !== '') Object.assign(asked, await body.json());
    const told = { path, key: headers.authorization, asked, files };
    requests.push(told);
    response.on('close', () => response.writableEnded || givenUp.resolve());
    const reply = answer(told);
    if (!reply) return;
    response.writeHead(reply.status ?? 200, reply.headers);
    response.end(reply.bytes ?? JSON.stringify(reply.says));
  });
  server.listen(0, '127.0.0.1');
  await once(server, 'listening');
  const place = server.address();
  return {
    /** For `startTestService`, and for `--images`. */
    address: `http://127.0.0.1:${typeof place === 'object' && place?.port}/v1`,
    requests,
    /** Resolves once somebody has left before the answer. */
    givenUp: givenUp.promise,
    stop() {
      server.close();
      server.closeAllConnections();
    },
  };
}
