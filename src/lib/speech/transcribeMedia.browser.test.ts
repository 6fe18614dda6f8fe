import { afterEach, expect, test, vi } from 'vitest';
import { encodeWav } from './encodeWav.ts';
import { transcribeErrorMessage, transcribeMedia } from './transcribeMedia.ts';

const RATE = 8_000;
const said = { text: 'Hello', segments: [{ start: 0, end: 1, text: 'Hello' }] };

/** Has a film read whose file is this one; what is sent is answered in this way. */
function film(file: Uint8Array<ArrayBuffer>, status = 200, body: object = said) {
  const sent: { path: string; form: FormData }[] = [];
  vi.stubGlobal('fetch', async (path: string, request: RequestInit) => {
    if (!(request.body instanceof FormData)) return new Response(file);
    sent.push({ path, form: request.body });
    return Response.json(body, { status });
  });
  return sent;
}

const sound = (seconds: number) => encodeWav(new Float32Array(seconds * RATE).fill(0.5), RATE);

afterEach(() => vi.unstubAllGlobals());

test('what is said is asked for in the form that the service takes', async () => {
  const sent = film(sound(1));
  expect(await transcribeMedia('/film', { language: 'fr' })).toEqual(said);
  await transcribeMedia('/film', { translateTo: 'de' });
  expect(sent.map(({ path }) => path)).toEqual([
    '/v1/audio/transcriptions',
    '/v1/audio/translations',
  ]);
  const [first, second] = sent.map(({ form }) => Object.fromEntries(form));
  expect(first).toMatchObject({ response_format: 'verbose_json', language: 'fr' });
  expect(second).toMatchObject({ target_language: 'de' });
  const file = first?.['file'];
  const wav = new DataView(file instanceof File ? await file.arrayBuffer() : new ArrayBuffer());
  expect([wav.getUint32(24, true), wav.byteLength]).toEqual([16_000, 44 + 2 * 16_000]);
});

test.each([
  ['noAudio', new Uint8Array(100), 200],
  ['tooLong', sound(782), 200],
  ['tooLong', sound(1), 413],
  ['unavailable', sound(1), 503],
  ['failed', sound(1), 422],
])('%s is told to the person', async (text, file, status) => {
  const sent = film(file, status);
  const failure = await transcribeMedia('/film').catch((failure: unknown) => failure);
  const params = { minutes: 13 };
  expect(transcribeErrorMessage(failure)).toEqual({ key: `media.transcribe.${text}`, params });
  expect(sent).toHaveLength(status === 200 ? 0 : 1);
});

test('the loudest samples of a recording keep their value', () => {
  const wav = new DataView(encodeWav(new Float32Array([1, -1]), RATE).buffer);
  expect([wav.getInt16(44, true), wav.getInt16(46, true)]).toEqual([32_767, -32_768]);
});
