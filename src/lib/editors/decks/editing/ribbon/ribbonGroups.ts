import { fillActs, strokeActs, type Act } from '@dovrane/ui';
import * as icons from '@dovrane/ui/icons/editor.ts';
import { table } from '@dovrane/ui/icons/format.ts';
import {
  audio,
  copy,
  delete as remove,
  image,
  more,
  redo,
  undo,
  video,
} from '@dovrane/ui/icons/roles.ts';
import { formatNumber } from '#lib/core/numberTexts.ts';
import { pickFiles, pickPictures } from '#lib/core/pickFiles.ts';
import type { MediaKind } from '../editorOptions.ts';
import { pictureOf } from '../controls/formPictures.ts';
import { SILHOUETTES } from '../controls/shapeForms.ts';
import { aligning, grouping } from '../controls/arranging.ts';
import { withCurrent } from '../controls/common.ts';
import { colourLabels, swatchesOf, type EditorControls } from '../controls/editorControls.ts';
import { letterControls } from '../controls/textControls.ts';

export type RibbonKey =
  'ribUndo' | 'ribSlides' | 'ribInsert' | 'ribPanes' | 'ribText' | 'ribShape' | 'ribArrange';

export interface RibbonGroup {
  /** Of its name, too. */
  key: RibbonKey;
  acts: Act[];
}

const OUTLINE_WIDTHS = [0.25, 0.5, 0.75, 1, 1.5, 2.25, 3, 4.5, 6];

/** What the ribbon offers now. */
export const ribbonGroups = (controls: EditorControls): RibbonGroup[] => [
  { key: 'ribUndo', acts: history(controls) },
  // Its menus show layouts, and are drawn apart.
  { key: 'ribSlides', acts: [] },
  { key: 'ribInsert', acts: inserting(controls) },
  // Before what the bars at the selection have too: the end may be out of sight.
  { key: 'ribPanes', acts: [] },
  { key: 'ribText', acts: letterControls(controls) },
  { key: 'ribShape', acts: shapeGroup(controls) },
  { key: 'ribArrange', acts: arrangeGroup(controls) },
];

const tool = (
  label: string,
  icon: Act['icon'],
  onclick: () => unknown,
  more: Partial<Act> = {},
): Act => ({ label, icon, compact: true, onclick: () => void onclick(), ...more });

const menu = (label: string, icon: Act['icon'], items: Act['items']): Act => ({
  label,
  icon,
  compact: true,
  items,
});

function history({ editor, ui, t }: EditorControls): Act[] {
  return [
    tool(t('ribUndo'), undo, () => editor.undo(), { disabled: !ui.canUndo }),
    tool(t('ribRedo'), redo, () => editor.redo(), { disabled: !ui.canRedo }),
  ];
}

/** New tables have as many rows and columns; more come with the bar at each cell. */
const TABLE = 3;

const FORMS = [...SILHOUETTES, ['line', 'pnlLine']] as const;

function inserting({ editor, t }: EditorControls): Act[] {
  const addMedia = async (kind: MediaKind) => {
    const [file] = await pickFiles(`${kind}/*`, { multiple: false });
    if (file) await editor.addMediaFile(file, kind);
  };
  return [
    tool(t('ribTextBox'), icons.text, () => editor.addTextBox()),
    menu(
      t('ribShapes'),
      icons.rectangle,
      FORMS.map(([form, key]) => ({
        label: t(key),
        icon: pictureOf(form),
        onclick: () => void editor.addShape(form),
      })),
    ),
    tool(t('ribPicture'), image, async () => {
      for (const file of await pickPictures()) await editor.addImageFile(file);
    }),
    menu(t('ribInsert'), more, [
      { label: t('ribTable'), icon: table, onclick: () => void editor.addTable(TABLE, TABLE) },
      { label: t('ribVideo'), icon: video, onclick: () => void addMedia('video') },
      { label: t('ribSound'), icon: audio, onclick: () => void addMedia('audio') },
    ]),
  ];
}

function shapeGroup(controls: EditorControls): Act[] {
  const { editor, ui, t } = controls;
  const off = { disabled: !ui.hasShape };
  return [
    ...paint(controls),
    tool(t('ribBringForward'), icons.toFront, () => editor.reorderShape(3), off),
    tool(t('ribSendBackward'), icons.toBack, () => editor.reorderShape(0), off),
    tool(t('ribDuplicate'), copy, () => editor.duplicateShape(), off),
    tool(t('ribDelete'), remove, () => editor.deleteShape(), off),
  ];
}

/** Fill and outline, which pictures don't have. */
function paint(controls: EditorControls): Act[] {
  const { editor, ui, t } = controls;
  const off = { disabled: !ui.hasShape || ui.shapeIsImage };
  const named = (label: string, refusal: string) => (act: Act) => ({
    ...act,
    label,
    ...off,
    ...(ui.shapeIsImage && { reason: refusal }),
  });
  const fill = {
    value: undefined,
    set: (colour: string | null) => void editor.setShapeFill(colour ?? ''),
  };
  const outline = {
    value: ui.shapeLineColor ?? '#000000',
    set: (colour: string | null) => void editor.setShapeLine(colour ?? ''),
  };
  const swatches = swatchesOf(controls);
  return [
    ...fillActs(fill, swatches, colourLabels(t, t('ribShapeFill'), t('ribNoFill'))).map(
      named(t('ribFillShape'), t('ribFillNeedsShape')),
    ),
    tool(t('ribNoFillHint'), icons.outline, () => editor.setShapeFill(''), off),
    ...strokeActs(outline, swatches, colourLabels(t, t('ribOutlineColor'), t('ribNone'))).map(
      named(t('ribOutlineShape'), t('ribOutlineNeedsShape')),
    ),
    { ...outlineWidths(controls), ...off },
  ];
}

function outlineWidths({ editor, ui, t, locale }: EditorControls): Act {
  const now = ui.shapeLineWidthPt ?? 1;
  const points = (width: number) => `${formatNumber(width, locale)} ${t('unitPt')}`;
  return {
    label: t('ribOutlineWidth'),
    value: points(now),
    items: withCurrent(OUTLINE_WIDTHS, now).map((width) => ({
      label: points(width),
      checked: width === now,
      onclick: () => void editor.setShapeLineWidth(width),
    })),
  };
}

/** One menu for all of it. */
function arrangeGroup(controls: EditorControls): Act[] {
  const { ui, t } = controls;
  const groups = grouping(controls).map((act, at) => ({ ...act, separator: at === 0 }));
  return aligning(controls).map((act) => ({
    ...act,
    label: t('ribArrange'),
    disabled: !ui.hasShape,
    items: [...(act.items ?? []), ...groups],
  }));
}
