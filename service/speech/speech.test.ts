import { afterAll, beforeEach, expect, test } from 'vitest';
import { startTestModel } from '../testModel.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { startTestSpeechServer, type SpeechRequest } from './testSpeechServer.ts';
import { secondsOf } from './wav.ts';

let reply: Parameters<typeof startTestSpeechServer>[0];
const server = await startTestSpeechServer((request) => reply(request));
/** Translates the first line that it is asked for, and forgets the others. */
const model = await startTestModel(({ messages }) => [
  String(messages.at(-1)?.content).replace(/^(\d+): (.*)[^]*/, '$1: « $2 »'),
]);
const speechServer = { address: server.address, model: 'small', key: 'sk-1' };
const service = await startTestService({ speechServer, model: { address: model.address } });
const ada = await signIn(service);
const bob = await signIn(service, 'bob@example.org');
beforeEach(() => {
  server.requests.length = 0;
  reply = ({ form }) => ({ says: { text: ` ${form['file']} ` } });
});
afterAll(async () => {
  await service.stop();
  server.stop();
  model.stop();
});

/** Sends bytes of a take; without a name, they are all of it. */
async function send(person: Person, query: string, bytes: string, take?: string, offset = 0) {
  const headers = new Headers({ cookie: person.cookie, 'content-type': 'audio/ogg' });
  if (take !== undefined) headers.set('x-take', take);
  headers.set('x-take-offset', String(offset));
  const address = `${service.address}/v1/audio/takes?${query}`;
  const request = { method: 'POST', headers, body: bytes };
  const response = await fetch(address, request);
  return { status: response.status, ...Object(await response.json()) };
}

test('a text is read aloud, and sounds as long as it takes to say it', async () => {
  const seconds = async (input: string, language = 'fr') => {
    const answer = await ada.send('POST', '/v1/audio/speech', { input, language });
    expect(answer.headers.get('content-type')).toBe('audio/wav');
    return secondsOf(new Uint8Array(await answer.arrayBuffer()));
  };
  expect(await ada.json('GET', '/v1/audio/availability')).toEqual({
    speech: true,
    transcription: true,
    windowSeconds: 30,
  });
  const [one, two] = await Promise.all([
    seconds('Guten Tag, wie geht es dir?'),
    seconds('Guten Tag, wie geht es dir?\n\nThis is the answer that you have from the others.'),
  ]);
  expect(one).toBeGreaterThan(1);
  expect(two).toBeGreaterThan(one + 1);
  expect(await seconds('Hamburg')).not.toBeCloseTo(await seconds('Hamburg', 'de'), 2);
});

test('a take comes in pieces, and is written down as a whole', async () => {
  const held = { held: true };
  expect(await send(ada, 'mode=hold', 'one ', 'a')).toEqual({
    status: 200,
    ...held,
    takeLength: 4,
  });
  // A piece whose answer was lost comes again, and somebody else has a take of that name.
  expect(await send(ada, 'mode=hold', 'one ', 'a')).toMatchObject({ status: 409, takeLength: 4 });
  expect(await send(bob, 'mode=hold', 'two ', 'a', 4)).toMatchObject({
    status: 409,
    takeLength: 0,
  });

  reply = () => ({ status: 429, headers: { 'retry-after': '7' } });
  expect(await send(ada, 'mode=final&language=fr', 'two', 'a', 4)).toEqual({
    status: 503,
    ...held,
    takeLength: 7,
    retryAfterSeconds: 7,
  });
  reply = ({ form }) => ({ says: { text: ` ${form['file']} ` } });
  expect(await send(ada, 'mode=final&language=fr', '', 'a', 7)).toMatchObject({
    status: 200,
    text: 'sound.ogg: one two',
  });
  expect(server.requests.at(-1)).toMatchObject({
    path: '/v1/audio/transcriptions',
    key: 'Bearer sk-1',
    form: { model: 'small', language: 'fr', response_format: 'json' },
  });
  expect(await send(ada, 'mode=final', 'x', 'a', 7)).toMatchObject({ status: 409, takeLength: 0 });
});

test('what nobody goes on with is forgotten after ten minutes', async () => {
  await send(ada, 'mode=hold', 'one', 'late');
  service.service.clock.advance(11 * 60_000);
  const answer = await send(ada, 'mode=hold', 'two', 'late', 3);
  expect(answer).toMatchObject({ status: 409, takeLength: 0 });
});

const segments = [
  { start: 0, end: 2, text: 'Hello' },
  { start: 2, end: 4.5, text: 'to you' },
];
const timed = { text: 'Hello to you', language: 'english', segments };

/** What is said in a film, in its own language or in another. */
async function transcribe(into?: string) {
  const form = new FormData();
  form.set('file', new Blob([wavOf(3)], { type: 'audio/wav' }), 'audio.wav');
  form.set('response_format', 'verbose_json');
  if (into) form.set('target_language', into);
  const path = into ? 'translations' : 'transcriptions';
  const headers = { cookie: ada.cookie };
  const request = { method: 'POST', headers, body: form };
  const response = await fetch(`${service.address}/v1/audio/${path}`, request);
  return { status: response.status, ...Object(await response.json()) };
}

function wavOf(seconds: number): Uint8Array<ArrayBuffer> {
  const wav = new Uint8Array(44 + seconds * 100);
  new DataView(wav.buffer).setUint32(28, 100, true);
  return wav;
}

test.each<[string | undefined, string, string]>([
  [undefined, 'transcriptions', 'Hello to you'],
  ['en', 'translations', 'Hello to you'],
  ['fr', 'transcriptions', '« Hello » « to you »'],
])('a film into %s', async (into, path, text) => {
  reply = () => ({ says: timed });
  const said = await transcribe(into);
  expect(said).toMatchObject({ status: 200, text, segments: [{ end: 2 }, { end: 4.5 }] });
  expect(server.requests.map((request) => request.path)).toEqual([`/v1/audio/${path}`]);
});

test('a server that knows no times still tells what is said', async () => {
  reply = ({ form }: SpeechRequest) =>
    form['response_format'] === 'json' ? { says: { text: 'Hello' } } : { status: 400 };
  const whole = { start: 0, end: 3, text: 'Hello' };
  expect(await transcribe()).toMatchObject({ text: 'Hello', segments: [whole] });
  expect(await send(ada, 'mode=final&timed=true', 'x')).toEqual({ status: 200, text: 'Hello' });
});
