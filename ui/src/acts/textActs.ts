/*
 * Turns the state of the selected text into a list of acts for setting it. `textActs` hands each
 * property that is present to a builder suited to it: a worded menu, a toggle, a menu of icons or
 * a colour act. The builders share one rule: while a property is mixed, no choice counts as the
 * current one. Choosing calls the `set` of the property, and the acts hold no state, so the caller
 * must build them again to show the new value.
 */
import type { IconDefinition } from '../icons/definition.ts';
import * as format from '../icons/format.ts';
import type { Act } from './act.ts';
import { colourAct, type ColourLabels, type NamedColour } from './colourActs.ts';

/** A property of the selected text; `mixed` when its parts differ. */
interface Property<Value> {
  value: Value;
  /**
   * While this is true, `value` is not shown as the current one, whatever it holds.
   */
  mixed?: boolean | undefined;
  set: (value: Value) => void;
}

interface Choice<Value> extends Property<Value> {
  choices: readonly { value: Value; label: string }[];
}

interface Indent {
  more: () => void;
  less: () => void;
  /** Why the text cannot go further out. */
  lessReason?: string | undefined;
}

/**
 * The order here is the order of the buttons. `as const` keeps the names literal, so `TextToggle`,
 * and with it the keys of `TextState` and `TextLabels`, follows from this list: a new row needs a
 * label too.
 */
const TOGGLES = [
  ['bold', format.bold],
  ['italic', format.italic],
  ['underline', format.underline],
  ['strike', format.strike],
] as const;
type TextToggle = (typeof TOGGLES)[number][0];

/**
 * The first row has a second role: `iconAct` shows its icon when no single alignment is current.
 */
const ALIGNMENTS = [
  ['start', format.alignStart],
  ['center', format.alignCenter],
  ['end', format.alignEnd],
  ['justify', format.alignJustify],
] as const;
export type TextAlignment = (typeof ALIGNMENTS)[number][0];

/**
 * 'none' comes first, so a selection of differing lists shows the paragraph icon on the button.
 */
const LISTS = [
  ['none', format.paragraph],
  ['bullet', format.bulletList],
  ['number', format.numberedList],
] as const;
export type TextList = (typeof LISTS)[number][0];

/** What can be set; a property that is left out gets no act. */
export interface TextState extends Partial<Record<TextToggle, Property<boolean>>> {
  family?: Choice<string>;
  /** In points. */
  size?: Choice<number>;
  /**
   * Null is a value of its own and is passed on as it is; undefined is what `known` gives for a
   * mixed colour.
   */
  colour?: Property<string | null>;
  highlight?: Property<string | null>;
  align?: Property<TextAlignment>;
  list?: Property<TextList>;
  /** In lines. */
  spacing?: Choice<number>;
  indent?: Indent;
}

export interface TextLabels extends Readonly<Record<TextToggle, string>> {
  family: string;
  size: string;
  /** Stands for a value that differs within the selection. */
  mixed: string;
  colour: ColourLabels;
  highlight: ColourLabels;
  align: { label: string } & Readonly<Record<TextAlignment, string>>;
  list: { label: string } & Readonly<Record<TextList, string>>;
  spacing: string;
  indent: string;
  outdent: string;
}

export function textActs(
  text: TextState,
  palette: readonly NamedColour[],
  labels: TextLabels,
): Act[] {
  const { family, size, colour, highlight, align, list, spacing, indent } = text;
  // A property left out yields undefined at its place and the filter takes it away, so the order
  // of the others stays the same. `indentActs` gives an empty list instead, since it stands for
  // two acts.
  return [
    family && choiceAct(labels.family, family, labels.mixed),
    size && choiceAct(labels.size, size, labels.mixed),
    ...TOGGLES.map(([name, icon]) => toggleAct(labels[name], icon, text[name])),
    colour && colourAct(format.textColour, known(colour), palette, labels.colour),
    highlight && colourAct(format.highlight, known(highlight), palette, labels.highlight),
    align && iconAct(labels.align, ALIGNMENTS, align),
    list && iconAct(labels.list, LISTS, list),
    spacing && {
      ...choiceAct(labels.spacing, spacing, labels.mixed),
      icon: format.lineSpacing,
      compact: true,
    },
    ...indentActs(indent, labels),
  ].filter((act) => act !== undefined);
}

/** A menu whose button shows the current choice. */
function choiceAct<Value extends string | number>(
  label: string,
  { value, mixed, set, choices }: Choice<Value>,
  mixedLabel: string,
): Act {
  // In a mixed selection no item is checked, not even the one equal to `value`. Picking that one
  // still calls `set`, so the parts can be made alike.
  const items = choices.map((choice) => ({
    label: choice.label,
    checked: !mixed && choice.value === value,
    onclick: () => set(choice.value),
  }));
  // A value outside the choices is shown as it is: size 13 among 12 and 14 gives '13' on the
  // button, with no item checked.
  const current = choices.find((choice) => choice.value === value)?.label ?? String(value);
  return { label, value: mixed ? mixedLabel : current, items };
}

function toggleAct(
  label: string,
  icon: IconDefinition,
  property: Property<boolean> | undefined,
): Act | undefined {
  // The toggles are mapped from a fixed list, so the missing ones arrive here and are filtered out
  // by `textActs`.
  if (!property) return undefined;
  // What only some of the text has, all of it gets.
  const on = property.value && !property.mixed;
  // With `value` true and `mixed` true, `on` is false and a click sets true; the next click, once
  // nothing is mixed, sets false.
  return { label, icon, compact: true, checked: on, onclick: () => property.set(!on) };
}

/** A menu of few choices, each with an icon; the current one's stands for all. */
function iconAct<Name extends string>(
  labels: { label: string } & Readonly<Record<Name, string>>,
  choices: readonly (readonly [Name, IconDefinition])[],
  { value, mixed, set }: Property<Name>,
): Act {
  // The first choice lends its icon when the value is mixed or unknown. It only lends it: the
  // items below compare for themselves, so none of them is checked then.
  const current = choices.find(([name]) => name === value && !mixed) ?? choices[0];
  const items = choices.map(([name, icon]) => ({
    label: labels[name],
    icon,
    checked: name === value && !mixed,
    onclick: () => set(name),
  }));
  // `current` is undefined only for an empty list of choices, and the button then has no icon.
  return { label: labels.label, icon: current?.[1], compact: true, items };
}

/** Of a mixed colour none is the current one. */
const known = ({ value, mixed, set }: Property<string | null>) => ({
  value: mixed ? undefined : value,
  set,
});

function indentActs(indent: Indent | undefined, labels: TextLabels): Act[] {
  if (!indent) return [];
  const { more, less, lessReason } = indent;
  // Only going out can be refused. Its reason both disables the act and is shown with it, while
  // going further in has no limit here.
  return [
    {
      label: labels.outdent,
      icon: format.indentLess,
      compact: true,
      disabled: lessReason !== undefined,
      reason: lessReason,
      onclick: less,
    },
    { label: labels.indent, icon: format.indentMore, compact: true, onclick: more },
  ];
}
