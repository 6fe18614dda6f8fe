import { readFileSync } from 'node:fs';
import { CALIBRES } from '#lib/core/calibres.ts';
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
  const url = URL.parse(address);
  if (!url || !/^https?:$/.test(url.protocol)) {
    return `“${address}” is no address of a model server: it begins with http:// or https://.`;
  }
  if (url.username || url.password) {
    return 'The address of the model server holds a password: give it with --llm-key-file.';
  }
  const named = readModels(models);
  if (typeof named === 'string') return named;
  let secret = key?.trim();
  if (keyFile !== undefined) {
    try {
      secret = readFileSync(keyFile, 'utf8').trim();
    } catch {
      return `The key file ${keyFile} cannot be read.`;
    }
  }
  // A network error would print the header that it stands in.
  if (secret && !/^[\x21-\x7e]+$/.test(secret)) return 'The key for the model server is no key.';
  const path = url.pathname.replace(/\/+(chat\/completions)?$/, '');
  return { address: `${url.origin}${path || '/v1'}`, models: named, key: secret || undefined };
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
