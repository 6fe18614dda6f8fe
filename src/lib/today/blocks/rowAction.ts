/** What can be done about a row or a card: it leads somewhere, or acts here. */
export type RowAction =
  | { label: string; href: string }
  | { label: string; busy: boolean; onClick: (from: HTMLElement) => void };
