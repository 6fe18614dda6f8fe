import type { BoardPreset } from '@dovrane/engines/graphics/boards/presets.ts';
import type { Artboard } from '@dovrane/engines/graphics/scene/scene.ts';
import { deleteAct, type Act } from '@dovrane/ui/acts/index.ts';
import { rectangle, ruler } from '@dovrane/ui/icons/editor.ts';
import { html } from '@dovrane/ui/icons/fileKind.ts';
import { copy, create, external, rename as renameIcon } from '@dovrane/ui/icons/roles.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type { OfferedPage } from './pageSource.ts';

interface BoardMenuOptions {
  /** The web page that it shows. */
  page?: { href: string } | undefined;
  rename?: () => void;
  setFormat?: (preset: BoardPreset) => void;
  duplicate?: () => void;
  remove?: () => void;
}

const presetLabel = ({ id, width, height }: BoardPreset) =>
  `${t(`canvas.presets.${id}` as 'canvas.presets.a4')} (${width} × ${height})`;

type BoardSize = Pick<Artboard, 'w' | 'h' | 'preset'>;

/** In which size a board is, and which others it can have. */
export function formatAct(
  { w, h, preset: current }: BoardSize,
  presets: readonly BoardPreset[],
  set: (preset: BoardPreset) => void,
): Act {
  const isOwn = !presets.some(({ id }) => id === current);
  const own = { id: 'custom', label: `${Math.round(w)} × ${Math.round(h)}`, checked: true };
  return {
    act: 'board-format',
    label: t('canvas.formatTemplate'),
    icon: ruler,
    items: [
      ...(isOwn ? [own] : []),
      ...presets.map((preset) => ({
        id: preset.id,
        label: presetLabel(preset),
        checked: preset.id === current,
        onclick: () => set(preset),
      })),
    ],
  };
}

/** What can be done with a board; each act is there when its option is. */
export function boardMenuActs(
  board: BoardSize,
  presets: readonly BoardPreset[],
  { page, rename, setFormat, duplicate, remove }: BoardMenuOptions,
): Act[] {
  const acts: (Act | undefined)[] = [
    page && {
      act: 'open-page',
      label: t('canvas.board.openPage'),
      icon: external,
      keep: true,
      href: page.href,
      external: true,
    },
    rename && {
      act: 'board-rename',
      label: t('canvas.board.rename'),
      icon: renameIcon,
      keep: true,
      onclick: rename,
    },
    setFormat && formatAct(board, presets, setFormat),
    duplicate && {
      act: 'board-duplicate',
      label: t('canvas.board.duplicate'),
      icon: copy,
      keep: true,
      onclick: duplicate,
    },
    remove && { ...deleteAct(remove, t('canvas.board.delete')), act: 'board-delete' },
  ];
  return acts.filter((act) => act !== undefined);
}

/** One act with everything that a new board can begin as. */
export function newBoardMenu(
  presets: readonly BoardPreset[],
  isDrawing: boolean,
  onpreset: (preset: BoardPreset) => void,
  ondraw: () => void,
  pages: readonly OfferedPage[] = [],
  onpage?: (id: string) => void,
): Act {
  const draw = t('canvas.board.draw');
  const taken = new Set([draw, ...presets.map(presetLabel)]);
  return {
    label: t('canvas.board.new'),
    icon: create,
    compact: true,
    checked: isDrawing,
    items: [
      { label: draw, icon: rectangle, onclick: ondraw },
      ...(onpage ? pages : []).map(({ id, title }, at) => ({
        id: `page ${id}`,
        label: distinct(title, taken),
        icon: html,
        heading: at === 0 ? t('canvas.board.fromPage') : undefined,
        onclick: () => onpage?.(id),
      })),
      ...presets.map((preset, at) => ({
        id: preset.id,
        label: presetLabel(preset),
        heading: onpage && pages.length > 0 && at === 0 ? t('canvas.formatTemplate') : undefined,
        onclick: () => onpreset(preset),
      })),
    ],
  };
}

/** Pages often have the same title; here each has one of its own. */
function distinct(title: string, taken: Set<string>): string {
  let label = title;
  for (let number = 2; taken.has(label); number += 1) label = `${title} (${number})`;
  taken.add(label);
  return label;
}
