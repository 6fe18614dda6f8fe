import type { PagePicture } from '@dovrane/engines/graphics/boards/placePageBoard.ts';

export interface OfferedPage {
  id: string;
  title: string;
}

/** Where boards get web pages from. */
export interface PageSource {
  list: readonly OfferedPage[];
  /** How a page looks now, or in words why that cannot be told. */
  ready(id: string): Promise<PagePicture | { refused: string }>;
}
