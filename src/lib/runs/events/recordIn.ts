import { jsonIn } from '#lib/core/jsonIn.ts';
import { isRecord, type Payload } from './payload.ts';

/**
 * The record that a text holds as JSON. Tools answer with text as well, and models write arguments
 * that are no JSON.
 */
export function recordIn(text: string): Payload | undefined {
  const value = jsonIn(text);
  return isRecord(value) ? value : undefined;
}
