import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { jsonIn } from '#lib/core/jsonIn.ts';

/** The fields of an event. Each is read by its type: a wrong one counts as missing. */
export type Payload = Readonly<Record<string, unknown>>;

const EMPTY: Payload = {};

/** Stored events come from many versions of the service, so even the record may be none. */
export function payloadOf({ payload }: { payload?: unknown }): Payload {
  return isRecord(payload) ? payload : EMPTY;
}

export function isRecord(value: unknown): value is Payload {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** A text with more in it than spaces. */
export function isText(value: unknown): value is string {
  return typeof value === 'string' && value.trim() !== '';
}

/** A text that is not empty. */
export function textAt(payload: Payload, name: string): string | undefined {
  const value = payload[name];
  return typeof value === 'string' && value !== '' ? value : undefined;
}

export function numberAt(payload: Payload, name: string): number | undefined {
  const value = payload[name];
  return typeof value === 'number' && Number.isFinite(value) ? value : undefined;
}

export function listAt(payload: Payload, name: string): readonly unknown[] {
  const value = payload[name];
  return Array.isArray(value) ? value : [];
}

export function recordAt(payload: Payload, name: string): Payload {
  const value = payload[name];
  return isRecord(value) ? value : EMPTY;
}

/** When it happened, in epoch milliseconds. */
export function eventTimeOf({ createdAt }: RunEvent): number | undefined {
  const at = Date.parse(createdAt ?? '');
  return Number.isNaN(at) ? undefined : at;
}

/** The same record without the fields that have no value, so that it can be laid over another. */
export function given<Fields extends object>(fields: Fields): Partial<Fields> {
  const result: Partial<Fields> = {};
  for (const name in fields) if (fields[name] !== undefined) result[name] = fields[name];
  return result;
}

/**
 * The record that a text holds as JSON. Tools answer with text as well, and models write arguments
 * that are no JSON.
 */
export function recordIn(text: string): Payload | undefined {
  const value = jsonIn(text);
  return isRecord(value) ? value : undefined;
}
