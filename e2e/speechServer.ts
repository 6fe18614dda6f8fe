import { createServer } from 'node:http';
import { buffer } from 'node:stream/consumers';
import type { AddressInfo } from 'node:net';
import type { Browser } from '@playwright/test';
import { alphabet, hear } from './spokenTones.ts';

/** What the server does with a sound in place of writing it down. */
type Fault = 'refuses' | 'breaks off';

export interface OwnSpeechServer {
  /** For the service's `--transcribe`. */
  address: string;
  /** What happens to the next sounds whose type begins so; each fault counts once. */
  fail(type: string, ...faults: Fault[]): void;
  stop(): Promise<void>;
}

/** Writes down what `speak` says, with a page that decodes whatever format it comes in. */
export async function startSpeechServer(browser: Browser): Promise<OwnSpeechServer> {
  const page = await browser.newPage();
  const faults: { type: string; fault: Fault }[] = [];
  const server = createServer(async (request, response) => {
    const headers = { 'Content-Type': request.headers['content-type'] ?? '' };
    const form = await new Response(await buffer(request), { headers }).formData();
    const file = form.get('file');
    if (!(file instanceof File)) return response.writeHead(400).end();
    const next = faults.findIndex(({ type }) => file.type.startsWith(type));
    const [failing] = next < 0 ? [] : faults.splice(next, 1);
    if (failing?.fault === 'refuses') return response.writeHead(503, { 'Retry-After': '1' }).end();
    if (failing) return response.destroy();
    const sound = Buffer.from(await file.arrayBuffer()).toString('base64');
    const words = await page.evaluate(hear, { sound, ...alphabet });
    const text = words.map(({ word }) => word).join(' ');
    const segments = words.map(({ word, ...times }) => ({ ...times, text: word }));
    const isTimed = form.get('response_format') === 'verbose_json';
    response.writeHead(200, { 'Content-Type': 'application/json' });
    return response.end(JSON.stringify({ text, ...(isTimed && { segments }) }));
  });
  await new Promise<void>((resolve) => server.listen(0, 'localhost', resolve));
  const { port } = server.address() as AddressInfo;
  return {
    address: `http://localhost:${port}/v1/audio`,
    fail(type, ...next) {
      faults.push(...next.map((fault) => ({ type, fault })));
    },
    async stop() {
      server.closeAllConnections();
      server.close();
      await page.close();
    },
  };
}
