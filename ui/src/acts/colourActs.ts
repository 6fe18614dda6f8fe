import type { IconDefinition } from '../icons/definition.ts';
import { fill as fillIcon, outline } from '../icons/editor.ts';
import type { CustomColourChoice, MenuItemRecord } from '../menus/record.ts';
import type { Act } from './act.ts';

export interface ColourState {
  /** Null is no colour; undefined, that there are several. */
  value: string | null | undefined;
  set: (colour: string | null) => void;
}

export interface NamedColour {
  hex: string;
  name: string;
}

export interface ColourLabels {
  label: string;
  none: string;
  /** With it, a colour of one's own can be chosen too. */
  custom?: CustomColourLabels | undefined;
}

export interface CustomColourLabels extends Pick<
  CustomColourChoice,
  'fieldLabel' | 'pickLabel' | 'applyLabel'
> {
  label: string;
}

export function fillActs(
  fill: ColourState,
  palette: readonly NamedColour[],
  labels: ColourLabels,
): Act[] {
  return [colourAct(fillIcon, fill, palette, labels)];
}

export function strokeActs(
  stroke: ColourState,
  palette: readonly NamedColour[],
  labels: ColourLabels,
): Act[] {
  return [colourAct(outline, stroke, palette, labels)];
}

/** A menu of colours that shows the current one. */
export function colourAct(
  icon: IconDefinition,
  { value, set }: ColourState,
  palette: readonly NamedColour[],
  { label, none, custom }: ColourLabels,
): Act {
  const current = value?.toLowerCase() ?? value;
  const items: MenuItemRecord[] = [
    { label: none, swatch: null, checked: current === null, onclick: () => set(null) },
    ...palette.map(({ hex, name }) => ({
      label: name,
      swatch: hex,
      checked: current === hex.toLowerCase(),
      onclick: () => set(hex),
    })),
  ];
  if (custom) {
    const { label: own, ...words } = custom;
    const choice = { ...words, value: value ?? '', set: (colour: string) => set(colour || null) };
    items.push({ label: own, separator: true, custom: choice });
  }
  return { label, icon, compact: true, swatch: value, items };
}
