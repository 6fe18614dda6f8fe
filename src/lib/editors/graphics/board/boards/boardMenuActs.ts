import type { BoardPreset } from '@dovrane/engines/graphics/boards/presets.ts';
import { deleteAct, type Act } from '@dovrane/ui/acts/index.ts';
import { rectangle, ruler } from '@dovrane/ui/icons/editor.ts';
import { copy, create, rename as renameIcon } from '@dovrane/ui/icons/roles.ts';
import { t } from '#lib/core/translate.svelte.ts';

interface BoardMenuOptions {
  rename?: () => void;
  setFormat?: (preset: BoardPreset) => void;
  duplicate?: () => void;
  remove?: () => void;
}

const presetLabel = ({ id, width, height }: BoardPreset) =>
  `${t(`canvas.presets.${id}` as 'canvas.presets.a4')} (${width} × ${height})`;

/** What can be done with a board; each act is there when its option is. */
export function boardMenuActs(
  current: string | undefined,
  presets: readonly BoardPreset[],
  { rename, setFormat, duplicate, remove }: BoardMenuOptions,
): Act[] {
  const acts: (Act | undefined)[] = [
    rename && {
      act: 'board-rename',
      label: t('canvas.board.rename'),
      icon: renameIcon,
      keep: true,
      onclick: rename,
    },
    setFormat && {
      act: 'board-format',
      label: t('canvas.formatTemplate'),
      icon: ruler,
      items: presets.map((preset) => ({
        id: preset.id,
        label: presetLabel(preset),
        checked: preset.id === current,
        onclick: () => setFormat(preset),
      })),
    },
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
): Act {
  return {
    label: t('canvas.board.new'),
    icon: create,
    compact: true,
    checked: isDrawing,
    items: [
      { label: t('canvas.board.draw'), icon: rectangle, onclick: ondraw },
      ...presets.map((preset) => ({
        id: preset.id,
        label: presetLabel(preset),
        onclick: () => onpreset(preset),
      })),
    ],
  };
}
