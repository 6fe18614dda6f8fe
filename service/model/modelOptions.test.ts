import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, it } from 'vitest';
import { readModelOptions } from './modelOptions.ts';

const folder = mkdtempSync(join(tmpdir(), 'dovrane-key-'));
const keyFile = join(folder, 'key');
writeFileSync(keyFile, 'sk-file\n');
afterAll(() => rmSync(folder, { recursive: true }));

const llm = 'http://localhost:8080';
it.each([
  [{}, undefined],
  [{ llm }, { address: `${llm}/v1`, models: {} }],
  [{ llm: `${llm}/api/v3/` }, { address: `${llm}/api/v3` }],
  [{ llm: `${llm}/v1/chat/completions` }, { address: `${llm}/v1` }],
  [{ llm, 'llm-model': 'org/small:8b' }, { models: { flash: 'org/small:8b' } }],
  [{ llm, 'llm-model': 'nano=a, max=b=c' }, { models: { nano: 'a', max: 'b=c' } }],
  [{ llm, key: ' sk-1 ' }, { key: 'sk-1' }],
  [{ llm, key: 'sk-1', 'llm-key-file': keyFile }, { key: 'sk-file' }],
])('reads %j', (given, read) => {
  const options = readModelOptions(given);
  if (read) expect(options).toMatchObject(read);
  else expect(options).toBeUndefined();
});

it.each([
  [{ llm: 'localhost:8080' }, 'http://'],
  [{ llm: 'http://ada:sk-1@localhost' }, '--llm-key-file'],
  [{ llm, 'llm-model': 'flash=a,big=b' }, 'big=b'],
  [{ llm, 'llm-key-file': join(folder, 'none') }, 'cannot be read'],
  [{ llm, key: 'sk-1\nsk-2' }, 'no key'],
  [{ 'llm-model': 'a' }, '--llm ADDRESS'],
])('says what is wrong with %j, without the key', (given, says) => {
  const options = readModelOptions(given);
  expect(options).toEqual(expect.stringContaining(says));
  expect(options).not.toContain('sk-1');
});
