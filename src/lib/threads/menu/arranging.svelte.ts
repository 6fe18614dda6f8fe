/** A new section is to be named; the thread goes into it. */
export interface SectionRequest {
  kind: 'new';
  threadId: string;
}

let request = $state.raw<SectionRequest | null>(null);
let dragging = $state(false);

export const sectionRequest = {
  get: () => request,
  set(next: SectionRequest | null) {
    request = next;
  },
};

/** Whether a thread is being dragged, so that places to drop it can show themselves. */
export const threadDragging = {
  get: () => dragging,
  set(next: boolean) {
    dragging = next;
  },
};

const menus = new Set<HTMLElement>();

/** For the menu's element: new sections are named there while it can be seen. */
export function namesSections(menu: HTMLElement): () => void {
  menus.add(menu);
  return () => menus.delete(menu);
}

export function isMenuInSight(): boolean {
  return [...menus].some((menu) => menu.checkVisibility());
}
