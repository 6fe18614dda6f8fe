// SPDX-License-Identifier: GPL-3.0-or-later
// A program of its own, for the sake of the one that it runs and whose licence it shares: it gets texts
// and answers sounds. Nothing else may import this file or that program.
import { readFile } from 'node:fs/promises';
import espeak from 'espeak-ng';

const program = import.meta.resolve('espeak-ng').replace(/\.js$/, '.wasm');
const compiled = WebAssembly.compile(await readFile(new URL(program)));

const TEXT = '/text';
const SOUND = '/sound';

process.on('message', ({ text, language }: { text: string; language: string }) => {
  void speak(text, language).then((sound) => process.send?.(sound));
});

/** Each text gets a fresh instance of the compiled program; as a file it is no option, whatever it says. */
async function speak(text: string, language: string): Promise<Uint8Array> {
  const module = await compiled;
  const { FS } = await espeak({
    arguments: ['-v', language, '-f', TEXT, '-w', SOUND],
    preRun: [({ FS }) => FS.writeFile(TEXT, text)],
    instantiateWasm(imports, done) {
      const instance = new WebAssembly.Instance(module, imports);
      done(instance);
      return instance.exports;
    },
  });
  return FS.readFile(SOUND);
}
