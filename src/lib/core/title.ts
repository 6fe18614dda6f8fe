export const PRODUCT_NAME = 'Dovrane';

const UNREAD = /^\(\d+\+?\) /;
const SUFFIX = new RegExp(`\\s+[—·|-]\\s+${PRODUCT_NAME}\\s*$`);

/** The title of the document: "(3) Library · Dovrane". A title that was written so before is renewed. */
export function pageTitleWithUnread(page: string | null | undefined, unread: number): string {
  const title = bareTitle(page);
  const count = unread > 99 ? '(99+) ' : unread > 0 ? `(${unread}) ` : '';
  return count + (title === PRODUCT_NAME ? title : `${title} · ${PRODUCT_NAME}`);
}

/** What the page itself is called; the product's name when it has none. */
export function bareTitle(title: string | null | undefined): string {
  return (title ?? '').replace(UNREAD, '').replace(SUFFIX, '').trim() || PRODUCT_NAME;
}
