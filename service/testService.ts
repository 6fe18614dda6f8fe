import { createHash } from 'node:crypto';
import { cpSync, mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { startService, type RunningService, type StartOptions } from './startService.ts';

/** A service in this process, on a free port and with a data folder that goes with it. */
export async function startTestService(
  options: Partial<StartOptions> = {},
): Promise<RunningService & { data: string }> {
  const data = options.data ?? mkdtempSync(join(tmpdir(), 'dovrane-test-'));
  const running = await startService({ port: 0, instant: true, faults: true, ...options, data });
  return {
    ...running,
    data,
    async stop() {
      await running.stop();
      if (options.data === undefined) rmSync(data, { recursive: true });
    },
  };
}

/** A copy of what a service leaves on the disk that is killed at this moment; the test removes it. */
export function dataOfKilled({ data }: { data: string }): string {
  const copy = mkdtempSync(join(tmpdir(), 'dovrane-test-'));
  cpSync(data, copy, { recursive: true });
  return copy;
}

/** The files of the data folder in which a word can be read. */
export function filesWith({ data }: { data: string }, word: string): string[] {
  return readdirSync(data, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => join(entry.parentPath, entry.name))
    .filter((file) => readFileSync(file).includes(word));
}

/** A signed-in browser, as far as a test needs one. */
export interface Person {
  /** The header `Cookie`. */
  cookie: string;
  accountId: string;
  /** Sends the session and, when there is a body, JSON. */
  send(method: string, path: string, body?: unknown, headers?: HeadersInit): Promise<Response>;
  /** The answer's JSON, whatever its status. */
  json(method: string, path: string, body?: unknown, headers?: HeadersInit): Promise<unknown>;
}

export async function signIn(
  { address, service }: RunningService,
  email = 'ada@example.org',
): Promise<Person> {
  const { account, token } = service.accounts.signIn(email, 'en');
  // The files of a new account are read in the background: what is told of that comes before the test.
  const isReading = () => service.database.sql.get`SELECT 1 FROM knowledge_sources
    JOIN knowledge_bases ON knowledge_bases.id = base_id
    WHERE account_id = ${account.id} AND status NOT IN ('indexed', 'failed')`;
  while (isReading()) await setTimeout(10);
  return personAt(address, `dovrane_session=${token}`, account.id);
}

/** Somebody who is signed in already, at a service of whatever process. */
export function personAt(address: string, cookie: string, accountId: string): Person {
  const send: Person['send'] = (method, path, body, headers) =>
    fetch(address + path, {
      method,
      redirect: 'manual',
      headers: {
        cookie,
        'content-type': 'application/json',
        ...Object.fromEntries(new Headers(headers)),
      },
      ...(body === undefined ? {} : { body: JSON.stringify(body) }),
    });
  return {
    cookie,
    accountId,
    send,
    json: async (...request) => (await send(...request)).json(),
  };
}

/** Hands over a file as a page does, and gives its digest. */
export async function upload(person: Person, text: string): Promise<string> {
  const bytes = Buffer.from(text);
  const sha256 = createHash('sha256').update(bytes).digest('hex');
  const blob = { sha256, sizeBytes: bytes.length, mimeType: 'text/plain' };
  const answer = await person.json('POST', '/v1/sync/blobs/upload-url', blob);
  const uploadUrl: unknown = Object(answer).uploadUrl;
  const headers = { cookie: person.cookie };
  if (typeof uploadUrl === 'string')
    await fetch(uploadUrl, { method: 'PUT', headers, body: bytes });
  return sha256;
}
