import { resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { readPictureServerOptions } from './graphics/pictureServerOptions.ts';
import { readModelOptions } from './model/modelOptions.ts';
import { readSpeechServerOptions } from './speech/serverOptions.ts';
import { StartRefused, startService } from './startService.ts';

const USAGE = `node service/main.ts [options]
  --port N                    the port on localhost (4600)
  --data DIR                  the data folder (data)
  --llm ADDRESS               the model server behind the agents, such as http://localhost:8080/v1
  --llm-model NAME            its model, or one for each tier: nano=…,flash=…,max=…
  --llm-key-file FILE         holds the key for it; the variable DOVRANE_LLM_KEY may hold it too
  --transcribe ADDRESS        the server that writes speech down, such as http://localhost:8000/v1/audio
  --transcribe-model NAME     its model
  --transcribe-key-file FILE  holds the key for it; the variable DOVRANE_TRANSCRIBE_KEY may hold it too
  --images ADDRESS            the server that makes pictures of words, such as http://localhost:8000/v1
  --images-model NAME         its model
  --images-key-file FILE      holds the key for it; the variable DOVRANE_IMAGES_KEY may hold it too
  --instant                   agents write at once
  --more-files N              new accounts find N more files in their library
  --faults                    lets tests cause failures, under /test`;

const MOST_FILES = 100_000;

async function main(): Promise<void> {
  const service = await startService(readOptions());
  let stopping = false;
  const stop = () => {
    if (stopping) return;
    stopping = true;
    void service.stop();
  };
  process.on('SIGINT', stop);
  process.on('SIGTERM', stop);
  console.log(`Dovrane is ready: ${service.address}`);
}

function readOptions() {
  let values;
  try {
    ({ values } = parseArgs({
      options: {
        port: { type: 'string', default: '4600' },
        data: { type: 'string', default: resolve(import.meta.dirname, '..', 'data') },
        llm: { type: 'string' },
        'llm-model': { type: 'string' },
        'llm-key-file': { type: 'string' },
        transcribe: { type: 'string' },
        'transcribe-model': { type: 'string' },
        'transcribe-key-file': { type: 'string' },
        images: { type: 'string' },
        'images-model': { type: 'string' },
        'images-key-file': { type: 'string' },
        instant: { type: 'boolean' },
        'more-files': { type: 'string', default: '0' },
        faults: { type: 'boolean' },
      },
    }));
  } catch (error) {
    throw new StartRefused(`${error instanceof Error ? error.message : error}\n${USAGE}`);
  }
  const port = Number(values.port);
  if (!/^\d+$/.test(values.port) || port > 65535) {
    throw new StartRefused(`"${values.port}" is no port: give a number up to 65535.`);
  }
  const moreFiles = Number(values['more-files']);
  if (!/^\d+$/.test(values['more-files']) || moreFiles > MOST_FILES) {
    throw new StartRefused(`Give a number of files up to ${MOST_FILES}.`);
  }
  const model = readModelOptions({ ...values, key: process.env['DOVRANE_LLM_KEY'] });
  if (typeof model === 'string') throw new StartRefused(model);
  const speechKey = process.env['DOVRANE_TRANSCRIBE_KEY'];
  const speechServer = readSpeechServerOptions({ ...values, key: speechKey });
  if (typeof speechServer === 'string') throw new StartRefused(speechServer);
  const pictureKey = process.env['DOVRANE_IMAGES_KEY'];
  const pictureServer = readPictureServerOptions({ ...values, key: pictureKey });
  if (typeof pictureServer === 'string') throw new StartRefused(pictureServer);
  const { data: folder, instant, faults } = values;
  const data = resolve(folder);
  return { port, data, instant, moreFiles, faults, model, speechServer, pictureServer };
}

try {
  await main();
} catch (error) {
  if (!(error instanceof StartRefused)) throw error;
  console.error(error.message);
  process.exitCode = 1;
}
