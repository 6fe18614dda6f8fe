import * as v from 'valibot';
import {
  chipsValueSchema,
  type ChipsValue,
  type FormField,
  type FormSpec,
} from '#lib/bridge/interrupts/form.ts';
import { isText } from '#lib/bridge/runEvents/payload.ts';

/** The values of a form by field; a field that is hidden keeps its own. */
export type FormValues = Readonly<Record<string, unknown>>;

export function initialValues({ fields }: FormSpec): FormValues {
  return Object.fromEntries(fields.map((field) => [field.id, initialValue(field)]));
}

function initialValue(field: FormField): unknown {
  const { default: given } = field;
  switch (field.kind) {
    case 'chips_single': {
      const selected = typeof given === 'string' ? given : null;
      return { selected, decide: false } satisfies ChipsValue;
    }
    case 'chips_multi': {
      const selected = v.is(v.array(v.string()), given) ? given : [];
      return { selected, decide: false } satisfies ChipsValue;
    }
    case 'likert':
      return given ?? Math.ceil(field.scale / 2);
    case 'text_short':
    case 'text_long':
      return given ?? '';
    case 'swatch_grid':
    case 'radio_cards':
      return given ?? null;
    case 'slide_cards':
    case 'deck_plan':
    case 'item_list':
      return Array.isArray(given) ? given : [];
    case 'slider':
    case 'number':
    case 'toggle':
      return given;
  }
}

export function isVisible({ dependsOn }: FormField, values: FormValues): boolean {
  if (!dependsOn) return true;
  const value = values[dependsOn.fieldId];
  const chosen = v.is(chipsValueSchema, value) ? value.selected : value;
  if (typeof chosen === 'string') return dependsOn.values.includes(chosen);
  return Array.isArray(chosen) && chosen.some((one) => dependsOn.values.includes(one));
}

/** The value of the field that this one depends on, when that is a text. */
export function scopeOf({ dependsOn }: FormField, values: FormValues): string | null {
  const value = dependsOn && values[dependsOn.fieldId];
  return typeof value === 'string' ? value : null;
}

export function isReady({ fields }: FormSpec, values: FormValues): boolean {
  return fields.every(
    (field) => !field.required || !isVisible(field, values) || isAnswered(field, values[field.id]),
  );
}

function isAnswered(field: FormField, value: unknown): boolean {
  switch (field.kind) {
    case 'chips_single':
    case 'chips_multi': {
      if (!v.is(chipsValueSchema, value)) return false;
      const { selected, other, decide } = value;
      return (selected?.length ?? 0) > 0 || Boolean(other) || decide;
    }
    case 'text_short':
    case 'text_long':
      return isText(value);
    case 'item_list':
      return v.is(v.array(v.object({ text: v.string() })), value)
        ? value.some(({ text }) => isText(text))
        : false;
    default:
      return value !== null && value !== undefined;
  }
}

/** What the run gets: the values of the fields that are shown, as plain JSON. */
export function formResult({ fields }: FormSpec, values: FormValues): Record<string, unknown> {
  const shown = fields.flatMap((field): [string, unknown][] => {
    const value = values[field.id];
    return isVisible(field, values) && value !== null ? [[field.id, value]] : [];
  });
  // Missing members disappear with the round trip, and nothing of the page's own is left in it.
  const result: Record<string, unknown> = JSON.parse(JSON.stringify(Object.fromEntries(shown)));
  return result;
}
