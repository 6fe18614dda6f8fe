import type { Outline } from '@dovrane/engines/icons/outlines.ts';
import * as v from 'valibot';
import { drawsLate } from '../context/lateDrawing.ts';
import type { FindOutline } from './themeContext.svelte.ts';

const outlineSchema = v.object({ body: v.string(), width: v.number(), height: v.number() });

const asked = new Map<string, Promise<Outline | undefined>>();

/** Asks our service, at this origin, for icons that the player does not bring along. */
export const outlinesFrom =
  (origin: string): FindOutline =>
  (provider, name, strokeWidth) => {
    const path = `${provider}/${encodeURIComponent(name)}?stroke=${strokeWidth}`;
    const address = `${origin}/native/icons/${path}`;
    const known = asked.get(address) ?? fetchOutline(address);
    asked.set(address, known);
    drawsLate(known);
    return known;
  };

async function fetchOutline(address: string): Promise<Outline | undefined> {
  try {
    const answer = await fetch(address);
    return answer.ok ? v.parse(outlineSchema, await answer.json()) : undefined;
  } catch (error) {
    console.warn('[icons]', error);
    // The next one who wants it asks again.
    asked.delete(address);
    return undefined;
  }
}
