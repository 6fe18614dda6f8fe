/** How much room the text of a page has. */
export class Paginator {
  readonly pageHeight: number;

  constructor(pageHeight: number) {
    this.pageHeight = pageHeight;
  }
}
