import { translate } from '#lib/core/translate.svelte.ts';
import type { DeviceAdapter } from './deviceAdapter.ts';

/** Has `saveFile` do what links with `download` offer, since the host's browser would not. */
export function catchDownloads(root: HTMLElement, saveFile: DeviceAdapter['saveFile']): () => void {
  const caught = (event: MouseEvent) => {
    if (!event.isTrusted || event.defaultPrevented || event.button !== 0) return;
    const link = event.target instanceof Element && event.target.closest('a[download][href]');
    if (!(link instanceof HTMLAnchorElement)) return;
    event.preventDefault();
    saveFile(link.href, link.download || lastSegment(link.href) || translate('files.unnamed'));
  };
  root.addEventListener('click', caught, { capture: true });
  return () => root.removeEventListener('click', caught, { capture: true });
}

function lastSegment(address: string): string {
  const segment = new URL(address).pathname.split('/').at(-1) ?? '';
  try {
    return decodeURIComponent(segment);
  } catch {
    return segment;
  }
}
