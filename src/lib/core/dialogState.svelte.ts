/** Opens a dialog that the whole page shares, and holds what it is about. */
export interface OpenState<Payload> {
  isOpen(): boolean;
  currentPayload(): Payload | null;
  open(payload: Payload): void;
  close(): void;
}

export function createOpenState<Payload>(): OpenState<Payload> {
  let open = $state(false);
  let payload = $state.raw<Payload | null>(null);
  return {
    isOpen: () => open,
    currentPayload: () => payload,
    // An open dialog always finds its payload: it comes first and goes last.
    open(about) {
      payload = about;
      open = true;
    },
    close() {
      open = false;
      payload = null;
    },
  };
}

/** What a picker chooses for, from which list, and with what in mind. */
export interface Picking<Target, Item, Hint> {
  target: Target | null;
  items: readonly Item[];
  hint: Hint | null;
}

export interface PickerOpenState<Target, Item, Hint> extends Picking<Target, Item, Hint> {
  isOpen(): boolean;
  open(target: Target, items: readonly Item[], hint?: Hint | null): void;
  close(): void;
}

export function createPickerOpenState<Target, Item, Hint = never>(): PickerOpenState<
  Target,
  Item,
  Hint
> {
  const dialog = createOpenState<Picking<Target, Item, Hint>>();
  return {
    isOpen: dialog.isOpen,
    get target() {
      return dialog.currentPayload()?.target ?? null;
    },
    get items() {
      return dialog.currentPayload()?.items ?? [];
    },
    get hint() {
      return dialog.currentPayload()?.hint ?? null;
    },
    open: (target, items, hint = null) => dialog.open({ target, items, hint }),
    close: dialog.close,
  };
}
