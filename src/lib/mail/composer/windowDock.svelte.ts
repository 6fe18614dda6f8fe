/** The height of a head, in rem. */
const HEAD = 3;

let docked = $state.raw<readonly DockedWindow[]>([]);

/** A window at the foot of the page. One is open at a time; of the others only the heads are seen, below it. */
export class DockedWindow {
  isMinimised = $state(false);

  /** From the foot of the page, in rem. */
  get offset(): number {
    const heads = docked.filter(({ isMinimised }) => isMinimised);
    return HEAD * (this.isMinimised ? heads.indexOf(this) : heads.length);
  }

  /** Answers what takes it away again. */
  join(): () => void {
    docked = [...docked, this];
    this.open();
    return () => {
      docked = docked.filter((one) => one !== this);
    };
  }

  open(): void {
    for (const one of docked) one.isMinimised = one !== this;
  }

  toggle(): void {
    if (this.isMinimised) this.open();
    else this.isMinimised = true;
  }
}
