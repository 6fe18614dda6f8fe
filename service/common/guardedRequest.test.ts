import { createServer, type Server } from 'node:https';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { bodyOf, guardedRequest, type Guarded } from './guardedRequest.ts';

/** Both sides do without a certificate. */
const tls = { ciphers: 'AECDH-AES256-SHA:@SECLEVEL=0', maxVersion: 'TLSv1.2' } as const;
/** This machine answers at all of 127.x: here, two of its addresses are the web. */
const connection = {
  isPublic: (address: string) => /^127\.0\.0\.[12]$/.test(address),
  tls: { ...tls, rejectUnauthorized: false },
};

let server: Server;
let port: number;
beforeAll(async () => {
  server = createServer(tls, (request, answer) => {
    const { method, url = '', headers } = request;
    const [, status = '', to = ''] = /^\/(30\d)\/(.*)/.exec(url) ?? [];
    if (status) answer.writeHead(Number(status), { location: to }).end();
    else {
      request.setEncoding('utf8').once('data', (sent) => answer.end(`${sent}`));
      const { authorization = 'nobody', own = 'nothing' } = headers;
      answer.write(`${method} ${headers.host?.split(':')[0]} ${authorization} ${own} `);
      if (method !== 'POST') answer.end();
    }
  }).listen(0);
  await new Promise((listens) => server.once('listening', listens));
  const address = server.address();
  port = typeof address === 'object' && address ? address.port : 0;
});
afterAll(() => server.closeAllConnections());

const ONE = 'https://127.0.0.1';
const OTHER = 'https://127.0.0.2';

async function ask(address: string, more: Partial<Guarded> = {}) {
  const reached = await guardedRequest(address.replaceAll(/(127[\d.]+)/g, `$1:${port}`), {
    method: 'POST',
    headers: { authorization: 'Ada' },
    body: Buffer.from('words'),
    signal: AbortSignal.timeout(5_000),
    connection,
    ...more,
  });
  return reached.ok ? String(await bodyOf(reached.answer, 1_000)).trim() : reached.why;
}

it.each([
  ['keeps what was sent', `${ONE}/307/${ONE}/`, 'POST 127.0.0.1 Ada nothing words'],
  ['only reads after others', `${ONE}/302/${ONE}/`, 'GET 127.0.0.1 Ada nothing'],
  ['tells no other host who asks', `${ONE}/307/${OTHER}/`, 'POST 127.0.0.2 nobody nothing words'],
])('a redirect %s', async (_, address, says) => {
  expect(await ask(address)).toBe(says);
});

it('asks for each host whether it may be reached, and has its own headers for each', async () => {
  const headersFor = ({ hostname }: URL): Record<string, string> =>
    hostname === '127.0.0.1' ? { own: 'key' } : {};
  expect(await ask(`${ONE}/`, { headersFor })).toBe('POST 127.0.0.1 Ada key words');
  expect(await ask(`${ONE}/307/${OTHER}/`, { headersFor })).toContain('nobody nothing');
  const refuses = ({ hostname }: URL) => (hostname === '127.0.0.2' ? 'Not there.' : undefined);
  expect(await ask(`${ONE}/307/${OTHER}/`, { refuses })).toBe('Not there.');
});
