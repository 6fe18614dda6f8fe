import { getContext, setContext } from 'svelte';

/** How components that follow the address reach the application's router. */
export interface UiKit {
  /** The current page; `url` is absolute. */
  page: { readonly url: URL };
  /** Where a navigation inside the application that is under way leads. */
  readonly navigating: { readonly url: URL } | null;
  goto: (url: string | URL, options?: GotoOptions) => Promise<void>;
  /** Loads the data of the page at `url` ahead of a navigation. */
  preloadData: (url: string) => Promise<unknown>;
  /** Says that the code of what a person asked for did not come. */
  tellLostPart?: (() => void) | undefined;
  /** To be called as a component is made: it hears of each navigation, "popstate" being the way back, and may stop it. */
  beforeNavigate?: (hear: (navigation: { type: string; cancel: () => void }) => void) => void;
}

export interface GotoOptions {
  keepFocus?: boolean;
  noScroll?: boolean;
}

const KEY = '@dovrane/ui:kit';

/** Called once, in the root layout. */
export function setUiKit(kit: UiKit): void {
  setContext(KEY, kit);
}

/** The nearest binding; with `lazy`, one is only missed when it is used. */
export function uiKit(options: { lazy?: boolean } = {}): UiKit {
  const kit = getContext<UiKit | undefined>(KEY);
  if (kit) return kit;
  if (!options.lazy) miss();
  return {
    get page() {
      return miss();
    },
    get navigating() {
      return miss();
    },
    goto: miss,
    preloadData: miss,
  };
}

/**
 * The page's address with the choices that are still on their way into it. Links and forms that change one member of the
 * query start from here, so that two quick choices both count.
 */
export function addressAhead({ page, navigating }: UiKit): URL {
  return navigating?.url.pathname === page.url.pathname ? navigating.url : page.url;
}

function miss(): never {
  throw new Error(
    '@dovrane/ui: this component follows the address and no app set it; call setUiKit({ page, navigating, goto, preloadData }) in the root layout',
  );
}
