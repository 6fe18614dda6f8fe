import * as v from 'valibot';
import type { ConnectorRecord } from '#lib/bridge/wire/connectors.ts';
import { recordKind, type Stored } from '../common/records.ts';

/** In letters. A model reads it with every question once the tools have joined. */
const LONGEST_DESCRIPTION = 1_500;
const beginning = (text: string) => text.slice(0, LONGEST_DESCRIPTION);

export const offeredSchema = v.object({
  name: v.pipe(v.string(), v.nonEmpty(), v.maxLength(128)),
  description: v.fallback(v.pipe(v.string(), v.transform(beginning)), ''),
  /** What it takes, as JSON Schema. */
  inputSchema: v.looseObject({ type: v.literal('object') }),
});
/** A tool as its server tells of it. */
export type Offered = v.InferOutput<typeof offeredSchema>;

const connectorSchema = v.object({
  provider: v.string(),
  name: v.string(),
  /** As it may be shown. */
  address: v.string(),
  /** The whole address and the key, sealed. */
  locked: v.string(),
  fault: v.nullable(v.picklist(['insecure', 'keyRefused', 'unreachable', 'noTools'])),
  tools: v.array(offeredSchema),
});
export type Connector = v.InferOutput<typeof connectorSchema>;

// The live event says that there is news, and no more.
export const connectors = recordKind('connector', connectorSchema, () => [
  { type: 'settings.changed', data: { about: 'connectors' } },
]);

/** What pages get to know. */
export function recordOf({ id, data }: Stored<Connector>): ConnectorRecord {
  const { provider, name, address, fault, tools } = data;
  const status = fault ? 'error' : 'connected';
  return { id, provider, name, address, fault, status, tools: tools.map((tool) => tool.name) };
}

/** In letters: as the group of its tools, a model reads the name with every question. */
const LONGEST_NAME = 40;

/** What a server calls itself, in one line and unlike all others. */
export function nameFor(told: string, taken: readonly string[]): string {
  const name = told.replace(/[^\p{L}\p{N} .&+-]+/gu, ' ').replace(/ +/g, ' ');
  return unlike(name.trim().slice(0, LONGEST_NAME).trim() || 'Tools', taken, ' ');
}

/** The beginning of the names of its tools, which models take in these letters alone. */
export function providerFor(name: string, taken: readonly string[]): string {
  const letters = name.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
  const provider = letters.replace(/[^a-z\d]+/g, '_').replace(/^[_\d]+/, '');
  return unlike(provider.slice(0, 20).replace(/_$/, '') || 'tools', taken, '_');
}

/** With a number behind it where somebody has it already. */
export function unlike(name: string, taken: readonly string[], between: string): string {
  const lower = new Set(taken.map((one) => one.toLowerCase()));
  let own = name;
  for (let count = 2; lower.has(own.toLowerCase()); count += 1) own = `${name}${between}${count}`;
  return own;
}
