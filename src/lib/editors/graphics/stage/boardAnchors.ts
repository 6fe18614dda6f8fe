import { boardOf } from '@dovrane/engines/graphics/boards/boardRules.ts';
import { resolveBoardAnchor } from '@dovrane/engines/graphics/scene/boardAnchor.ts';
import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import type { AnchorResolver, Box } from '#lib/collab/anchorResolver.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { layerName } from '../board/layers/layers.ts';
import type { BoardState } from '../board/state/boardState.svelte.ts';
import { fitBox, toSurface } from '../board/view/view.ts';

const sceneOf = ({ shapes, boards }: BoardState) => ({ shapes, artboards: boards });

/** Where something on a board stands on the screen; nothing when it is gone or hidden. */
export function projectAnchor(board: BoardState, anchor: CommentAnchor): Box | null {
  const place = resolveBoardAnchor(sceneOf(board), anchor);
  if ('orphan' in place || !place.visible) return null;
  const { x, y, width, height } = place.rect;
  const at = toSurface(board, { x, y });
  return { ...at, width: width * board.zoom, height: height * board.zoom };
}

/** What is said about a shape belongs to its board. */
export function anchorOf(
  { boards }: BoardState,
  shape: DvgShape | undefined,
): CommentAnchor | null {
  const home = shape && boardOf(boards, shape);
  if (!home) return null;
  return { type: 'board', boardId: home.id, target: { type: 'node', shapeId: shape.id } };
}

/** How comments find their shapes. */
export function boardAnchors(board: () => BoardState | undefined): AnchorResolver {
  const shapeOf = (anchor: CommentAnchor | null) =>
    anchor?.type === 'board' && anchor.target.type === 'node'
      ? board()?.byId.get(anchor.target.shapeId)
      : undefined;
  const nameOf = (anchor: CommentAnchor | null) => {
    const shape = shapeOf(anchor);
    return shape && layerName(shape);
  };
  return {
    resolve(anchor) {
      const open = board();
      return open ? resolveBoardAnchor(sceneOf(open), anchor) : { orphan: true };
    },
    reveal(anchor) {
      const open = board();
      const place = open && resolveBoardAnchor(sceneOf(open), anchor);
      if (!open || !place || 'orphan' in place) return;
      const { x, y, width: w, height: h } = place.rect;
      fitBox(open, { x, y, w, h });
      const shape = shapeOf(anchor);
      if (shape) open.choose([shape.id]);
    },
    words: () => ({
      goto: t('dvgEditor.comments.goto'),
      orphan: t('dvgEditor.comments.orphan'),
      hint: t('dvgEditor.comments.hint'),
    }),
    whereOf: nameOf,
    describe: nameOf,
    fromSelection() {
      const open = board();
      return open ? anchorOf(open, open.chosenShapes.at(-1)) : null;
    },
  };
}
