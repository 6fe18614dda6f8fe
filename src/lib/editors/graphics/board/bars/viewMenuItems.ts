import type { MenuItemRecord } from '@dovrane/ui/menus/record.ts';
import { capture, layer, zoomIn, zoomOut } from '@dovrane/ui/icons/editor.ts';
import type { Artboard } from '@dovrane/engines/graphics/scene/scene.ts';
import { t } from '#lib/core/translate.svelte.ts';

export interface ViewMenuState {
  pct: number;
  hasSelection: boolean;
  boards: readonly Artboard[];
  fitAll(): void;
  fitSelection(): void;
  actualSize(): void;
  zoomIn(): void;
  zoomOut(): void;
  fitBoard(board: Artboard): void;
}

export const boardLabel = ({ name }: Pick<Artboard, 'name'>, at: number) =>
  `${at + 1} · ${name || t('canvas.board.untitled')}`;

export function viewMenuItems(view: ViewMenuState): MenuItemRecord[] {
  const { boards, hasSelection } = view;
  return [
    { label: t('canvas.view.fitAll'), icon: capture, onclick: view.fitAll },
    {
      label: t('canvas.view.fitSelection'),
      icon: capture,
      onclick: view.fitSelection,
      ...(!hasSelection && { disabled: true, reason: t('sketchBar.needSelection') }),
    },
    { label: t('canvas.view.actualSize'), icon: zoomIn, onclick: view.actualSize },
    { label: t('common.zoom'), icon: zoomIn, keepsOpen: true, onclick: view.zoomIn },
    { label: t('common.zoomOut'), icon: zoomOut, keepsOpen: true, onclick: view.zoomOut },
    ...(boards.length > 1 ? boards : []).map((board, at) => ({
      id: board.id,
      label: boardLabel(board, at),
      icon: layer,
      heading: at === 0 ? t('canvas.view.goToBoard') : undefined,
      onclick: () => view.fitBoard(board),
    })),
  ];
}
