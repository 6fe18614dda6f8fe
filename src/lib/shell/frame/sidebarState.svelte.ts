/** Where the frame stands at the moment. */
interface Situation {
  /** Too narrow for a sidebar beside the page: it is a drawer then. */
  narrow: boolean;
  /** The page is a workshop, which needs the room. */
  inWorkshop: boolean;
  /** The route that is shown, or that the person is on the way to. */
  route: string;
}

/** Pages with a column of their own stand beside the folded sidebar. */
const FOLDING_ROUTES = ['/settings', '/library'];

/** Whether the sidebar is open: beside the page as the person last chose, over it until they go on. */
export class SidebarState {
  #situation: () => Situation;
  #drawer = $state(false);
  #workshop = $state(false);
  /** Null as long as the route decides. */
  #choice = $state<boolean | null>(null);

  constructor(situation: () => Situation) {
    this.#situation = situation;
  }

  /** Over the page, on a narrow screen. */
  get drawerOpen(): boolean {
    return this.#drawer && this.#situation().narrow;
  }

  /** Beside the page, on a wide one. */
  get wideOpen(): boolean {
    const { inWorkshop, route } = this.#situation();
    if (inWorkshop) return this.#workshop;
    return this.#choice ?? !FOLDING_ROUTES.some((folding) => route.startsWith(folding));
  }

  setOpen(open: boolean): void {
    const { narrow, inWorkshop } = this.#situation();
    if (narrow) this.#drawer = open;
    else if (inWorkshop) this.#workshop = open;
    else this.#choice = open;
  }

  closeDrawer(): void {
    this.#drawer = false;
  }
}
