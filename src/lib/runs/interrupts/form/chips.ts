/*
 * Works out the next value of a chips field after a press or a typed answer, and leaves the value
 * it was given unchanged. Chosen chips and an own answer both end the state in which the agent
 * decides, and toggleDecide in turn clears both.
 */
import type { ChipsValue } from '#lib/bridge/interrupts/form.ts';

/** What a press does to a choice among chips. */

export function pickOne(value: ChipsValue, id: string): ChipsValue {
  const { other } = value;
  // A newly picked chip drops the own answer. Pressing the picked chip again clears just the
  // selection and keeps that answer.
  if (value.selected !== id) return { selected: id, decide: false };
  return { selected: null, ...(other !== undefined && { other }), decide: false };
}

export function pickSeveral(value: ChipsValue, id: string): ChipsValue {
  const picked = listOf(value);
  const selected = picked.includes(id) ? picked.filter((one) => one !== id) : [...picked, id];
  return { ...value, selected, decide: false };
}

export function toggleDecide({ decide }: ChipsValue, several: boolean): ChipsValue {
  return { selected: several ? [] : null, decide: !decide };
}

/** The person's own answer takes the place of a single choice, and stands beside several. */
export function writeOther(value: ChipsValue, text: string, several: boolean): ChipsValue {
  const other = text.trim();
  const { other: _, ...rest } = value;
  // Blank text removes the own answer but leaves the selection and the decide flag as they were.
  if (other === '') return rest;
  return several ? { ...rest, other } : { selected: null, other, decide: false };
}

export function isPicked({ selected }: ChipsValue, id: string): boolean {
  return selected === id || (Array.isArray(selected) && selected.includes(id));
}

/**
 * A single or null selection counts as an empty list.
 */
function listOf({ selected }: ChipsValue): string[] {
  return Array.isArray(selected) ? selected : [];
}
