import { CALIBRES } from '#lib/core/calibres.ts';
import { readGivenServer } from './givenServer.ts';
import type { ModelOptions } from './modelServer.ts';

/** What was given at the start, as it was written. */
interface Given {
  llm?: string | undefined;
  'llm-model'?: string | undefined;
  'llm-key-file'?: string | undefined;
  /** Counts where no file is given. */
  key?: string | undefined;
}

/** Reads how to reach the language model, if there is one, or says in a sentence what is wrong. */
export function readModelOptions(given: Given): ModelOptions | string | undefined {
  const { llm: address, 'llm-model': models, 'llm-key-file': keyFile, key } = given;
  if (address === undefined) {
    return (models ?? keyFile) === undefined
      ? undefined
      : 'Name the model server too: --llm ADDRESS.';
  }
  const named = readModels(models);
  if (typeof named === 'string') return named;
  const naming = { kind: 'model server', keyOption: '--llm-key-file' };
  const server = readGivenServer({ address, key, keyFile }, naming);
  if (typeof server === 'string') return server;
  const path = server.url.pathname.replace(/\/+(chat\/completions)?$/, '');
  return { address: `${server.url.origin}${path || '/v1'}`, models: named, key: server.key };
}

/** One name for all tiers, or `nano=…,flash=…,max=…`. */
function readModels(given: string | undefined): ModelOptions['models'] | string {
  if (given === undefined) return {};
  if (!/^(nano|flash|max)=/.test(given)) return { flash: given };
  const models: ModelOptions['models'] = {};
  for (const part of given.split(',')) {
    const [, name, model] = /^\s*(\w+)=(.+?)\s*$/.exec(part) ?? [];
    const tier = CALIBRES.find((known) => known === name);
    if (!tier || !model) return `“${part}” names no model: write nano=…, flash=… or max=….`;
    models[tier] = model;
  }
  return models;
}
