import {
  alignActs,
  arrangeActs,
  deleteAct,
  effectActs,
  groupActs,
  opacityActs,
  type Act,
} from '@dovrane/ui/acts/index.ts';
import * as editor from '@dovrane/ui/icons/editor.ts';
import * as format from '@dovrane/ui/icons/format.ts';
import { comment } from '@dovrane/ui/icons/roles.ts';
import type { BooleanOperation } from '@dovrane/engines/graphics/outlines/booleans.ts';
import type { AlignEdge } from '@dovrane/engines/graphics/shapes/arrange.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { colourActs } from './colourActs.ts';
import type { SelectionSummary } from './selectionSummary.ts';

export interface StyleBarCommands {
  setFill(colour: string): void;
  setStroke(colour: string): void;
  setOpacity(opacity: number): void;
  setShadow(on: boolean): void;
  setBold(on: boolean): void;
  setItalic(on: boolean): void;
  duplicate(): void;
  toFront(): void;
  forward(): void;
  backward(): void;
  toBack(): void;
  align(edge: AlignEdge): void;
  distribute(axis: 'h' | 'v'): void;
  group(): void;
  ungroup(): void;
  boolean(operation: BooleanOperation): void;
  outline(): void;
  offset(distance: number): void;
  editNodes(): void;
  detachText(): void;
  followPath(): void;
  crop(): void;
  addRow(): void;
  addColumn(): void;
  comment(): void;
  remove(): void;
}

/** What can be done with the chosen shapes, in the order of the bar. */
export function styleBarActions(
  summary: SelectionSummary | undefined,
  commands: StyleBarCommands,
): Act[] {
  if (!summary) return [];
  return [
    ...lookActs(summary, commands),
    ...placeActs(summary, commands),
    ...outlineActs(summary, commands),
    ...ownActs(summary, commands),
    { ...deleteAct(() => commands.remove(), t('common.delete')), keep: true },
  ];
}

/** They stand in the menu of the bar, which would cover half of the drawing otherwise. */
const seldom = (acts: readonly Act[]) => acts.map((act) => ({ ...act, inMenu: true }));

function lookActs(summary: SelectionSummary, commands: StyleBarCommands): Act[] {
  const { fill, stroke, opacity, shadow, text } = summary;
  const { setFill, setStroke, setOpacity, setShadow } = commands;
  return [
    ...colourActs({ fill, stroke }, { setFill, setStroke }),
    ...opacityActs(
      { value: Math.round(opacity * 100), set: (percent) => setOpacity(percent / 100) },
      { opacity: t('common.opacity'), format: (value) => t('styleBar.opacityValue', { value }) },
    ),
    ...seldom(
      effectActs({ shadow: { on: shadow, set: setShadow } }, { shadow: t('styleBar.shadow') }),
    ),
    ...(text ? textActs(text, commands) : []),
  ];
}

function textActs(
  { bold, italic }: { bold: boolean; italic: boolean },
  { setBold, setItalic }: StyleBarCommands,
): Act[] {
  return [
    {
      label: t('styleBar.bold'),
      icon: format.bold,
      compact: true,
      checked: bold,
      onclick: () => setBold(!bold),
    },
    {
      label: t('styleBar.italic'),
      icon: format.italic,
      compact: true,
      checked: italic,
      onclick: () => setItalic(!italic),
    },
  ];
}

function placeActs(
  { count, grouped }: SelectionSummary,
  { align, distribute, group, ungroup, ...commands }: StyleBarCommands,
): Act[] {
  const { duplicate, toFront, forward, backward, toBack } = commands;
  return [
    ...arrangeActs({ duplicate }, { duplicate: t('common.duplicate') }),
    ...seldom(
      arrangeActs(
        { toFront, forward, backward, toBack },
        {
          toFront: t('shapeMenu.bringToFront'),
          forward: t('toolBar.bringForward'),
          backward: t('toolBar.sendBackward'),
          toBack: t('shapeMenu.sendToBack'),
        },
      ),
    ),
    ...alignActs(
      {
        align,
        alignReason: count < 2 ? t('sketchBar.needTwo') : undefined,
        distribute: (axis) => distribute(axis === 'x' ? 'h' : 'v'),
        distributeReason: count < 3 ? t('sketchBar.needThree') : undefined,
      },
      {
        align: t('canvas.alignment'),
        left: t('common.alignLeft'),
        centerX: t('toolBar.centerH'),
        right: t('common.alignRight'),
        top: t('toolBar.alignTop'),
        centerY: t('toolBar.centerV'),
        bottom: t('toolBar.alignBottom'),
        distribute: t('sketchBar.distribute'),
        distributeX: t('toolBar.distributeH'),
        distributeY: t('toolBar.distributeV'),
      },
    ).map((act) => ({ ...act, inMenu: act.disabled })),
    ...groupActs(
      { group: count > 1 ? group : undefined, ungroup: grouped ? ungroup : undefined },
      { group: t('toolBar.group'), ungroup: t('toolBar.ungroup') },
    ),
  ];
}

/** How far a shape grows or shrinks at once. */
const GROW = 4;

/** What makes new outlines of those that there are; each says what it would need. */
function outlineActs(
  { fillable, stroked, closed }: SelectionSummary,
  { boolean, outline, offset }: StyleBarCommands,
): Act[] {
  if (!fillable && !stroked && !closed) return [];
  const needs = (is: boolean, reason: string) => (is ? {} : { disabled: true, reason });
  const joins = needs(fillable, t('sketchBar.needTwoFillable'));
  const grows = needs(closed, t('sketchBar.needClosed'));
  return [
    {
      label: t('sketchBar.paths'),
      icon: editor.union,
      compact: true,
      inMenu: !fillable,
      items: [
        {
          label: t('toolBar.union'),
          icon: editor.union,
          onclick: () => boolean('union'),
          ...joins,
        },
        {
          label: t('toolBar.subtract'),
          icon: editor.subtract,
          onclick: () => boolean('subtract'),
          ...joins,
        },
        {
          label: t('toolBar.intersect'),
          icon: editor.intersect,
          onclick: () => boolean('intersect'),
          ...joins,
        },
        {
          label: t('toolBar.outlineStrokeLong'),
          icon: editor.outline,
          onclick: outline,
          ...needs(stroked, t('sketchBar.needStroke')),
        },
        {
          label: t('toolBar.expandPathLong'),
          icon: editor.grow,
          onclick: () => offset(GROW),
          ...grows,
        },
        {
          label: t('toolBar.shrinkPathLong'),
          icon: editor.shrink,
          onclick: () => offset(-GROW),
          ...grows,
        },
      ],
    },
  ];
}

function ownActs(summary: SelectionSummary, commands: StyleBarCommands): Act[] {
  const { single, textOnPath, textAndPath, canComment } = summary;
  const acts: (Act | false)[] = [
    single === 'path' && {
      label: t('canvas.editNodes'),
      icon: editor.path,
      compact: true,
      keep: true,
      onclick: commands.editNodes,
    },
    textOnPath && { label: t('canvas.detachFromPath'), onclick: commands.detachText },
    textAndPath && { label: t('canvas.followPath'), onclick: commands.followPath },
    single === 'image' && {
      label: t('canvas.cropImage'),
      icon: editor.crop,
      compact: true,
      keep: true,
      onclick: commands.crop,
    },
    single === 'table' && {
      label: t('canvas.writing.addRow'),
      icon: format.insertRow,
      compact: true,
      onclick: commands.addRow,
    },
    single === 'table' && {
      label: t('canvas.writing.addColumn'),
      icon: format.insertColumn,
      compact: true,
      onclick: commands.addColumn,
    },
    canComment && {
      label: t('contextBar.comment'),
      icon: comment,
      compact: true,
      onclick: commands.comment,
    },
  ];
  return acts.filter((act) => act !== false);
}
