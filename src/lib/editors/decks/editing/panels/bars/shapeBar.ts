import { idsOf } from '@dovrane/engines/deck/draw/shapeEffects.ts';
import type { SceneShape } from '@dovrane/engines/deck/scene.ts';
import { textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import {
  arrangeActs,
  deleteAct,
  effectActs,
  flipActs,
  opacityActs,
  strokeActs,
  type Act,
} from '@dovrane/ui';
import { automation, play, rename, undo, watch } from '@dovrane/ui/icons/roles.ts';
import { blockOf, openBlock, retryOf } from '../../acts/blocks.ts';
import { aligning, grouping } from '../../controls/arranging.ts';
import { colourLabels, swatchesOf, type EditorControls } from '../../controls/editorControls.ts';
import { imageOpacity, shapeAppearance, type ShapeAppearance } from '../shapeAppearance.ts';
import { moves } from '../steps/slideSteps.ts';

export interface Panes {
  activePane: string;
  openPane: (pane: string) => void;
}

const USUAL_GLOW = '#ffc000';

/** What can be done with the chosen shape. */
export function shapeBar(controls: EditorControls, panes: Panes): Act[] {
  const { editor, ui, t } = controls;
  const shape = editor.scene.shapes[editor.selectedShape ?? -1];
  if (!shape) return [];
  const appearance = shapeAppearance(editor, ui);
  const flip = {
    flipH: shape.fliph === 1,
    flipV: shape.flipv === 1,
    set: (horizontal: boolean, vertical: boolean) => {
      editor.setShapeFlip(horizontal, vertical);
      editor.focusCanvas();
    },
  };
  return [
    ...asking(controls),
    animations(controls, shape, panes),
    events(controls, shape, panes),
    ...arranging(controls),
    ...flipActs(flip, { flipH: t('pnlFlipH'), flipV: t('pnlFlipV') }),
    ...aligning(controls),
    ...grouping(controls).filter(({ disabled }) => !disabled),
    ...(appearance ? [...outline(controls, appearance), ...effects(controls)] : []),
    ...opacity(controls),
    deleteAct(() => void editor.deleteShape(), t('pnlDeleteShape')),
  ];
}

/** What can be done with several shapes. */
export function selectionBar(controls: EditorControls): Act[] {
  const { editor, t } = controls;
  return [
    ...grouping(controls).filter(({ disabled }) => !disabled),
    ...aligning(controls),
    ...arranging(controls),
    deleteAct(() => void editor.deleteShape(), t('pnlDeleteShape')),
  ];
}

function asking({ editor, t }: EditorControls): Act[] {
  const shape = editor.selectedShape ?? -1;
  const block = blockOf(editor, shape);
  if (block === undefined) return [];
  const retry = retryOf(editor, block);
  return [
    {
      label: t('pnlEditQuestion'),
      icon: rename,
      keep: true,
      onclick: () => void openBlock(editor, shape),
    },
    {
      label: t('barInteractivePreview'),
      icon: watch,
      keep: true,
      compact: true,
      onclick: () => editor.options.onPreview?.(),
    },
    ...(retry
      ? [
          {
            label: t('pnlAllowRetry'),
            icon: undo,
            compact: true,
            checked: retry.isAllowed,
            onclick: () => void retry.toggle(),
          },
        ]
      : []),
  ];
}

function animations({ editor, t }: EditorControls, shape: SceneShape, panes: Panes): Act {
  const { activePane, openPane } = panes;
  const n = editor.animations().filter((step) => moves(step, shape)).length;
  return {
    label: n > 0 ? t('pnlAnimationsCount', { n }) : t('pnlAnimations'),
    icon: play,
    checked: activePane === 'anim',
    keep: true,
    onclick: () => openPane('anim'),
  };
}

function events({ editor, t }: EditorControls, shape: SceneShape, panes: Panes): Act {
  const { activePane, openPane } = panes;
  const watched = [
    blockOf(editor, editor.selectedShape),
    `${editor.slideUid()}/${idsOf(shape)[0]}`,
  ];
  const n = editor
    .elearningEvents()
    .filter(({ target }) => watched.includes(textIn(target))).length;
  return {
    label: n > 0 ? t('pnlEventsCount', { n }) : t('pnlEvents'),
    icon: automation,
    checked: activePane === 'events',
    keep: true,
    onclick: () => openPane('events'),
  };
}

const arranging = ({ editor, t }: EditorControls) =>
  arrangeActs(
    {
      duplicate: () => void editor.duplicateShape(),
      toFront: () => void editor.reorderShape(3),
      toBack: () => void editor.reorderShape(0),
    },
    {
      duplicate: t('pnlDuplicateShape'),
      toFront: t('pnlBringToFront'),
      toBack: t('pnlSendToBack'),
    },
  );

function outline(controls: EditorControls, { line, lineOpacity }: ShapeAppearance): Act[] {
  const { editor, t } = controls;
  const set = (colour: string | null) =>
    void (colour ? editor.setShapeLine(colour, lineOpacity) : editor.setShapeLine(''));
  const labels = colourLabels(t, t('pnlOutline'), t('ribNone'));
  return strokeActs({ value: line, set }, swatchesOf(controls), labels);
}

function effects({ editor, t }: EditorControls): Act[] {
  const now = editor.shapeEffects();
  if (!now) return [];
  const { shadow, glowHex } = now;
  return effectActs(
    {
      shadow: { on: shadow, set: (on) => void editor.setShapeEffects(on, glowHex ?? '') },
      glow: {
        on: glowHex !== null,
        set: (on) => void editor.setShapeEffects(shadow, on ? USUAL_GLOW : ''),
      },
    },
    { shadow: t('pnlDropShadow'), glow: t('pnlNeonGlow') },
  );
}

function opacity({ editor, t }: EditorControls): Act[] {
  const value = imageOpacity(editor);
  if (value === null) return [];
  const set = (percent: number) => void editor.setImageAlpha(percent);
  const format = (pct: number) => t('pnlPercent', { pct });
  return opacityActs({ value, set }, { opacity: t('pnlOpacity'), format });
}
