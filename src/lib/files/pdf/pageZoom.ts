import type { PageSize } from './PdfPages.ts';

export type Fit = 'width' | 'page' | 'none';

/** How wide pages are shown: as the room allows, or as somebody has chosen. */
export function sheetWidthFor(fit: Fit, ownWidth: number, room: PageSize, first: PageSize): number {
  if (room.width <= 0) return 0;
  if (fit === 'width') return room.width;
  return fit === 'page'
    ? Math.min(room.width, (room.height * first.width) / first.height)
    : ownWidth;
}

/** Between a quarter of the page's own size and four times as much. */
export function zoomedWidth(width: number, change: number, first: PageSize): number {
  return Math.min(first.width * 4, Math.max(first.width / 4, width * (1 + change)));
}
