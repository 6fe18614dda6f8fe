import { pageOnBoard } from '@dovrane/engines/graphics/boards/placePageBoard.ts';
import { toast } from '@dovrane/ui';
import { t } from '#lib/core/translate.svelte.ts';
import { placePage } from '../commands/boards.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import { fitBox } from '../view/view.ts';
import type { OfferedPage, PageSource } from './pageSource.ts';

/** Most pages are there by then. */
const SOON_MS = 1500;

/** Web pages on the boards of a drawing. */
export class PageBoards {
  /** A page is asked how it looks. */
  isComing = $state(false);
  readonly #board: BoardState;
  readonly #source: () => PageSource | undefined;
  #isClosed = false;

  constructor(board: BoardState, source: () => PageSource | undefined) {
    this.#board = board;
    this.#source = source;
  }

  /** Those that stand here already come first, however long nobody has worked on them. */
  readonly offered = $derived.by((): readonly OfferedPage[] => {
    const { boards, shapes } = this.#board;
    const listed = this.#source()?.list ?? [];
    const shown = new Map(
      boards.flatMap((one) => {
        const page = pageOnBoard(shapes, one);
        return page ? [[page.artifactId, { id: page.artifactId, title: page.name }]] : [];
      }),
    );
    const titles = new Map(listed.map(({ id, title }) => [id, title]));
    return [
      ...[...shown.values()].map(({ id, title }) => ({ id, title: titles.get(id) ?? title })),
      ...listed.filter(({ id }) => !shown.has(id)),
    ];
  });

  /** Shows a page as it looks now. */
  async place(id: string): Promise<void> {
    const source = this.#source();
    if (!source || this.isComing) return;
    this.isComing = true;
    const telling = setTimeout(() => toast(t('canvas.board.pageComes'), 'info'), SOON_MS);
    const page = await source.ready(id);
    clearTimeout(telling);
    this.isComing = false;
    if (this.#isClosed) return;
    if ('refused' in page) {
      toast(page.refused, 'bad');
      return;
    }
    const placed = placePage(this.#board, page);
    if (placed) fitBox(this.#board, placed);
  }

  close = (): void => {
    this.#isClosed = true;
  };
}
