import { isRecord, type Payload } from '../events/payload.ts';

/** The record that a text holds as JSON; undefined for plain text, and for JSON that was cut off. */
export function recordIn(json: string): Payload | undefined {
  const value = jsonIn(json);
  return isRecord(value) ? value : undefined;
}

export function jsonIn(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    // Tools answer with text as well, and models write arguments that are no JSON.
    return undefined;
  }
}
