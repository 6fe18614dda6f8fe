import type { IconDefinition } from '../icons/definition.ts';
import * as editor from '../icons/editor.ts';
import { copy, delete as remove, moveDown, moveUp } from '../icons/roles.ts';
import type { Act } from './act.ts';

type Texts<Key extends string> = Readonly<Record<Key, string>>;
type Some<Key extends string, Value> = { readonly [Name in Key]?: Value | undefined };

interface Effect {
  on: boolean;
  set: (on: boolean) => void;
}

const OPACITIES = [100, 90, 75, 50, 25, 10, 0];

/** `value` is a whole percent. */
export function opacityActs(
  { value, set }: { value: number; set: (percent: number) => void },
  labels: { opacity: string; format: (percent: number) => string },
): Act[] {
  const choices = [...new Set([...OPACITIES, value])].toSorted((a, b) => b - a);
  const items = choices.map((percent) => ({
    label: labels.format(percent),
    checked: percent === value,
    onclick: () => set(percent),
  }));
  return [{ label: labels.opacity, icon: editor.opacity, compact: true, items }];
}

const EFFECTS = [
  ['shadow', editor.shadow],
  ['glow', editor.glow],
] as const;

/** Each effect that is given turns on and off. */
export function effectActs(
  effects: Some<'shadow' | 'glow', Effect>,
  labels: Some<'shadow' | 'glow', string>,
): Act[] {
  return EFFECTS.flatMap(([name, icon]) => {
    const effect = effects[name];
    const label = labels[name];
    if (!effect || label === undefined) return [];
    const { on, set } = effect;
    return [{ label, icon, compact: true, checked: on, onclick: () => set(!on) }];
  });
}

const ARRANGE = [
  ['duplicate', copy],
  ['toFront', editor.toFront],
  ['forward', moveUp],
  ['backward', moveDown],
  ['toBack', editor.toBack],
] as const;
type Arrange = (typeof ARRANGE)[number][0];

export function arrangeActs(handlers: Some<Arrange, () => void>, labels: Some<Arrange, string>) {
  return actsOf(ARRANGE, handlers, labels);
}

const GROUP = [
  ['group', editor.group],
  ['ungroup', editor.ungroup],
] as const;

export function groupActs(
  handlers: Some<'group' | 'ungroup', () => void>,
  labels: Some<'group' | 'ungroup', string>,
): Act[] {
  return actsOf(GROUP, handlers, labels);
}

/** An act for each handler that is given with its label. */
function actsOf<Key extends string>(
  known: readonly (readonly [Key, IconDefinition])[],
  handlers: Some<Key, () => void>,
  labels: Some<Key, string>,
): Act[] {
  return known.flatMap(([key, icon]) => {
    const onclick = handlers[key];
    const label = labels[key];
    return onclick && label !== undefined ? [{ label, icon, compact: true, onclick }] : [];
  });
}

const ALIGNMENTS = [
  ['left', editor.alignLeft],
  ['centerX', editor.alignCenterX],
  ['right', editor.alignRight],
  ['top', editor.alignTop],
  ['centerY', editor.alignCenterY],
  ['bottom', editor.alignBottom],
] as const;
export type Alignment = (typeof ALIGNMENTS)[number][0];

interface Aligning {
  align: (to: Alignment) => void;
  /** Why nothing can be aligned. */
  alignReason?: string | undefined;
  distribute?: ((axis: 'x' | 'y') => void) | undefined;
  distributeReason?: string | undefined;
}

/** Distributing is offered when it has a handler and labels. */
export function alignActs(
  { align, alignReason, distribute, distributeReason }: Aligning,
  labels: Texts<'align' | Alignment> & Some<'distribute' | 'distributeX' | 'distributeY', string>,
): Act[] {
  const aligning = menuOf(
    labels.align,
    editor.alignLeft,
    alignReason,
    ALIGNMENTS.map(([to, icon]) => ({ label: labels[to], icon, onclick: () => align(to) })),
  );
  const { distribute: label, distributeX, distributeY } = labels;
  if (!distribute || !label || !distributeX || !distributeY) return [aligning];
  const distributing = menuOf(label, editor.distributeX, distributeReason, [
    { label: distributeX, icon: editor.distributeX, onclick: () => distribute('x') },
    { label: distributeY, icon: editor.distributeY, onclick: () => distribute('y') },
  ]);
  return [aligning, distributing];
}

/** The reason stands at each entry too, which a bar may list without their menu. */
function menuOf(
  label: string,
  icon: IconDefinition,
  reason: string | undefined,
  entries: readonly { label: string; icon: IconDefinition; onclick: () => void }[],
): Act {
  const off = { disabled: reason !== undefined, reason };
  return {
    label,
    icon,
    compact: true,
    ...off,
    items: entries.map((item) => ({ ...item, ...off })),
  };
}

interface Flip {
  flipH: boolean;
  flipV: boolean;
  set: (flipH: boolean, flipV: boolean) => void;
}

export function flipActs({ flipH, flipV, set }: Flip, labels: Texts<'flipH' | 'flipV'>): Act[] {
  return [
    {
      label: labels.flipH,
      icon: editor.flipH,
      compact: true,
      checked: flipH,
      onclick: () => set(!flipH, flipV),
    },
    {
      label: labels.flipV,
      icon: editor.flipV,
      compact: true,
      checked: flipV,
      onclick: () => set(flipH, !flipV),
    },
  ];
}

export function deleteAct(onclick: () => void, label: string): Act {
  return { label, icon: remove, compact: true, danger: true, onclick };
}
