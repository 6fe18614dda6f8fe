import type { ChildProcess } from 'node:child_process';
import { subscribe } from 'node:diagnostics_channel';
import { once } from 'node:events';
import { appendFileSync, mkdirSync } from 'node:fs';
import { Session } from 'node:inspector';
import { join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';
import { isMainThread } from 'node:worker_threads';

// Which changes can reach a journey? `npm test -- --changed` goes by what it used. Its own process loads this, and so
// does each service that it starts: they know in which files a function ran, and what pages fetched.

const ROOT = join(import.meta.dirname, '..');
const QUESTION = 'Which files were used?';

const used = new Set<string>();
const session = new Session();

if (isMainThread) {
  session.connect();
  session.post('Profiler.enable');
  session.post('Profiler.startPreciseCoverage', { callCount: true, detailed: false });
  subscribe('http.server.request.start', (message) => {
    const address: unknown = Object(message).request?.url;
    if (typeof address === 'string') used.add(`build${address.split('?')[0]}`);
  });
  process.on('message', (message) => {
    if (message === QUESTION) process.send?.(usedHere());
  });
}

/** Since the last call. */
function usedHere(): string[] {
  session.post('Profiler.takePreciseCoverage', (_, { result }) => {
    for (const { url, functions } of result) {
      // The first one is the module itself.
      const ran = functions.slice(1).some(({ ranges }) => ranges.some(({ count }) => count > 0));
      if (ran && url.startsWith('file:')) used.add(relative(ROOT, fileURLToPath(url)));
    }
  });
  const files = [...used];
  used.clear();
  return files;
}

const services = new Set<ChildProcess>();

async function usedBy(service: ChildProcess): Promise<string[]> {
  const told = new AbortController();
  const heard = ['message', 'exit'].map((event) => once(service, event, { signal: told.signal }));
  service.send(QUESTION);
  const [files] = await Promise.race(heard);
  told.abort();
  return Array.isArray(files) ? files : [];
}

/** What a service does while it starts is the same for every journey. */
export async function followService(service: ChildProcess): Promise<void> {
  await usedBy(service);
  services.add(service);
  service.once('exit', () => services.delete(service));
}

/** A service that is about to end; it would wait for further questions. */
export async function leaveService(service: ChildProcess): Promise<void> {
  services.delete(service);
  for (const file of await usedBy(service)) used.add(file);
  service.disconnect();
}

/** Notes what was used since the last journey. */
export async function noteUsed(journey: string): Promise<void> {
  const files = [...usedHere(), ...(await Promise.all([...services].map(usedBy))).flat()];
  const folder = join(ROOT, '.cache/used');
  mkdirSync(folder, { recursive: true });
  appendFileSync(join(folder, encodeURIComponent(journey)), `${files.join('\n')}\n`);
}
