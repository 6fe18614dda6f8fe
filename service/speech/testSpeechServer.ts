import { once } from 'node:events';
import { createServer } from 'node:http';

/** What the server was asked, with the members of the form as texts. */
export interface SpeechRequest {
  path: string | undefined;
  key: string | undefined;
  form: Record<string, string>;
}

interface Reply {
  status?: number;
  headers?: Record<string, string>;
  says?: object;
}

/** A small server that speaks the protocol of "audio transcriptions", and says what it is told to say. */
export async function startTestSpeechServer(answer: (request: SpeechRequest) => Reply) {
  const requests: SpeechRequest[] = [];
  const server = createServer(async (request, response) => {
    const { url: path, headers } = request;
    const body = await new Response(Buffer.concat(await request.toArray()), {
      headers: { 'Content-Type': headers['content-type'] ?? '' },
    }).formData();
    const form: Record<string, string> = {};
    for (const [name, value] of body) {
      form[name] = value instanceof File ? `${value.name}: ${await value.text()}` : value;
    }
    const asked = { path, key: headers.authorization, form };
    requests.push(asked);
    const { status = 200, says, headers: answered } = answer(asked);
    response.writeHead(status, answered);
    response.end(JSON.stringify(says));
  });
  server.listen(0, '127.0.0.1');
  await once(server, 'listening');
  const place = server.address();
  return {
    /** For `startTestService`, and for `--transcribe`. */
    address: `http://127.0.0.1:${typeof place === 'object' && place?.port}/v1/audio`,
    requests,
    stop() {
      server.close();
      server.closeAllConnections();
    },
  };
}
