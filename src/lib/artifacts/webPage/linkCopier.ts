import type { Act } from '@dovrane/ui';
import { attention, done } from '@dovrane/ui/icons/roles.ts';
import { collabWordsFor } from '#lib/collab/words.ts';

export type LinkCopyState = 'idle' | 'copied' | 'refused';

const TOLD_MS = 3000;

/** Copies an address, of the page unless another one is given, and tells for a moment how that went. */
export function createLinkCopier(report: (state: LinkCopyState) => void, delay = TOLD_MS) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    async copy(address = location.href): Promise<void> {
      clearTimeout(timer);
      const isCopied = await navigator.clipboard.writeText(address).then(
        () => true,
        // The browser does not allow it; the act says so.
        () => false,
      );
      report(isCopied ? 'copied' : 'refused');
      clearTimeout(timer);
      timer = setTimeout(() => report('idle'), delay);
    },
    dispose: () => clearTimeout(timer),
  };
}

/** What stands on the act meanwhile. */
export function linkCopyFeedback(
  state: LinkCopyState,
  locale: string,
): Pick<Partial<Act>, 'label' | 'icon'> {
  const words = collabWordsFor(locale);
  if (state === 'copied') return { label: words('barLinkCopied'), icon: done };
  return state === 'refused' ? { label: words('barLinkRefused'), icon: attention } : {};
}
