import { expect, it } from 'vitest';
import { readSpeechServerOptions } from './serverOptions.ts';

it.each([
  ['http://localhost:8000', 'http://localhost:8000/v1/audio'],
  ['http://localhost:8000/v1/', 'http://localhost:8000/v1/audio'],
  ['https://a.org/api/audio/transcriptions', 'https://a.org/api/audio'],
  ['https://a.org/speech', 'https://a.org/speech'],
])('finds the speech server behind %s', (transcribe, address) => {
  const given = { transcribe, 'transcribe-model': 'small', key: 'sk-1' };
  expect(readSpeechServerOptions(given)).toEqual({ address, model: 'small', key: 'sk-1' });
});

it.each([
  [{ transcribe: 'localhost:8000' }, 'http://'],
  [{ transcribe: 'http://ada:sk-1@localhost' }, '--transcribe-key-file'],
  [{ 'transcribe-model': 'small' }, '--transcribe ADDRESS'],
])('says what is wrong with %j', (given, says) => {
  expect(readSpeechServerOptions(given)).toEqual(expect.stringContaining(says));
});
