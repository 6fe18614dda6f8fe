import * as v from 'valibot';
import { text, textOrNull, texts, trueOnly } from '../channels/members.ts';
import { listOf, maybe, recordsOf } from './lenient.ts';

/** The only texts of agents that become styles; any other could bring declarations of its own. */
const colours = listOf(
  v.pipe(
    v.string(),
    v.trim(),
    v.regex(
      /^(#[\da-f]{3,8}|[a-z]+|(rgb|hsl)a?\([\d\s.,%/]+\)|(hwb|(ok)?(lab|lch))\([-\d\s.,%/]+\))$/i,
    ),
  ),
);

const common = {
  id: v.string(),
  label: maybe(v.string()),
  required: trueOnly,
  /** A line of help under the label. */
  helper: maybe(v.string()),
  default: maybe(v.unknown()),
  /** The field is only shown while the value of another is among these. */
  dependsOn: maybe(v.object({ fieldId: v.string(), values: v.array(v.string()) })),
};

const option = {
  id: v.string(),
  label: text,
  description: maybe(v.string()),
};

const chips = {
  ...common,
  options: recordsOf(v.object({ ...option, icon: maybe(v.string()) })),
  /** The person may leave the choice to the agent. */
  allowDecide: trueOnly,
  allowOther: trueOnly,
};

const amount = {
  ...common,
  min: v.fallback(v.number(), 0),
  max: v.fallback(v.number(), 100),
  step: v.fallback(v.pipe(v.number(), v.gtValue(0)), 1),
  unit: maybe(v.string()),
};

const fieldSchema = v.variant('kind', [
  v.object({ kind: v.literal('chips_single'), ...chips }),
  v.object({ kind: v.literal('chips_multi'), ...chips }),
  v.object({ kind: v.literal('slider'), ...amount }),
  v.object({ kind: v.literal('number'), ...amount }),
  v.object({
    kind: v.literal('likert'),
    ...common,
    scale: v.fallback(v.pipe(v.number(), v.integer(), v.minValue(2), v.maxValue(11)), 5),
    /** What the first and the last point mean. */
    endpoints: texts,
  }),
  v.object({ kind: v.literal('text_short'), ...common }),
  v.object({
    kind: v.literal('text_long'),
    ...common,
    rows: v.fallback(v.number(), 4),
    maxLength: maybe(v.number()),
    placeholder: maybe(v.string()),
    markdown: trueOnly,
  }),
  v.object({ kind: v.literal('toggle'), ...common }),
  v.object({
    kind: v.literal('swatch_grid'),
    ...common,
    /** A palette with a scope is only offered while the field that this one depends on has that value. */
    palettes: recordsOf(
      v.object({ id: v.string(), label: text, colours, scope: maybe(v.string()) }),
    ),
  }),
  v.object({
    kind: v.literal('radio_cards'),
    ...common,
    options: recordsOf(v.object({ ...option, swatches: colours, preview: maybe(v.string()) })),
  }),
  v.object({
    kind: v.literal('slide_cards'),
    ...common,
    editable: v.fallback(v.boolean(), true),
    templateOptions: recordsOf(v.object({ id: v.string() })),
  }),
  v.object({ kind: v.literal('deck_plan'), ...common }),
  v.object({
    kind: v.literal('item_list'),
    ...common,
    tagOptions: recordsOf(v.object({ id: v.string(), label: text })),
    placeholder: maybe(v.string()),
    addLabel: maybe(v.string()),
  }),
]);

export const formSpecSchema = v.object({
  title: text,
  subtitle: maybe(v.string()),
  fields: recordsOf(fieldSchema),
  submitLabel: maybe(v.string()),
});

export type FormSpec = v.InferOutput<typeof formSpecSchema>;
export type FormField = FormSpec['fields'][number];
export type FieldKind = FormField['kind'];
export type FieldOf<Kind extends FieldKind> = Extract<FormField, { kind: Kind }>;

/** What a person chose from chips. */
export const chipsValueSchema = v.object({
  /** An id or none for a single choice, a list of ids for several. */
  selected: v.union([v.nullable(v.string()), v.array(v.string())]),
  /** The person's own answer. */
  other: v.optional(v.string()),
  /** The person leaves the choice to the agent. */
  decide: v.boolean(),
});
export type ChipsValue = v.InferOutput<typeof chipsValueSchema>;

export const slideSchema = v.object({
  id: v.string(),
  title: text,
  description: text,
  template: text,
  objectiveId: textOrNull,
  isAssessment: trueOnly,
});
export type Slide = v.InferOutput<typeof slideSchema>;

export const itemSchema = v.object({ id: v.string(), text, tag: textOrNull });
export type Item = v.InferOutput<typeof itemSchema>;

/** A part of a presentation that is being planned. */
export const deckPartSchema = v.object({
  id: v.string(),
  title: text,
  slides: v.fallback(v.pipe(v.number(), v.integer(), v.minValue(1)), 1),
});
export type DeckPart = v.InferOutput<typeof deckPartSchema>;
