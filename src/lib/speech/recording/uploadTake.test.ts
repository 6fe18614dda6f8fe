/*
 * Runs `uploadTake` against a stubbed fetch that logs mode, offset and body of each request.
 * Answers come from a queue, and after it from a default that succeeds. The uploads of a test
 * share one recorder, whose `sent` decides where the next part begins.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

let answers: Response[];
let sent: string[];

beforeEach(() => {
  // Whether takes are held is remembered in the module, so each test needs a fresh one, imported
  // only after this.
  vi.resetModules();
  sent = [];
  vi.stubGlobal('fetch', async (address: string, { headers, body }: RequestInit) => {
    const { 'x-take-offset': offset = 'whole' } = Object.fromEntries(new Headers(headers));
    const mode = new URL(address, 'http://localhost').searchParams.get('mode');
    sent.push(`${mode} ${offset} ${await new Response(body).text()}`);
    return answers.shift() ?? Response.json({ text: ' all ', held: true });
  });
});
afterEach(() => vi.unstubAllGlobals());

const conflict = (takeLength: number) => Response.json({ held: true, takeLength }, { status: 409 });

async function record() {
  const { uploadTake } = await import('./uploadTake.ts');
  let sound = 'abcd';
  const recorder = {
    recording: { read: () => new Blob([sound]), close: async () => new Blob(), drop() {} },
    id: 'take',
    sent: 0,
    openedMs: 0,
    seconds: 20,
    isHeld: false,
    ended: new AbortController(),
    stopped: new AbortController().signal,
  };
  return {
    goOn: () => (sound += 'ef'),
    upload: (mode: 'hold' | 'final') => uploadTake(recorder, mode),
  };
}

it('sends only what is new, from where the service is', async () => {
  const { upload, goOn } = await record();
  // The first answer moves `sent` to 4, so "ef" follows; the conflict sets it back to 3, and "def"
  // goes out.
  answers = [Response.json({ held: true, takeLength: 4 }), conflict(3)];
  await upload('hold');
  goOn();
  expect(await upload('final')).toEqual({ text: 'all', cut: false });
  expect(sent).toEqual(['hold 0 abcd', 'final 4 ef', 'final 3 def']);
});

it('sends whole takes once the service has said that it keeps none', async () => {
  const { upload } = await record();
  // This also ends the "hold" without a second request, as a part would be of no use.
  answers = [Response.json({ held: false })];
  await upload('hold');
  expect(await upload('final')).toMatchObject({ text: 'all' });
  expect(sent).toEqual(['hold 0 abcd', 'final whole abcd']);
});

it('sends the whole take when what it was to be joined with is of no use', async () => {
  const { upload } = await record();
  // On a "final", a 503 switches this one call to the whole recording, without counting as a
  // conflict.
  answers = [Response.json({}, { status: 503 })];
  expect(await upload('final')).toMatchObject({ text: 'all' });
  expect(sent).toEqual(['final 0 abcd', 'final whole abcd']);
});

it('gives up after the third conflict', async () => {
  const { upload } = await record();
  // A fourth request would get the default answer and succeed, so null shows that none was made.
  answers = [conflict(1), conflict(2), conflict(3)];
  expect(await upload('final')).toBeNull();
  expect(sent).toHaveLength(3);
});
