import { withoutControls } from '../links/withoutControls.ts';
import type { ProseOptions } from './options.ts';

/**
 * The address from which an image of a text is loaded, if any: a text may only show what the page finds for a relative
 * path, within the product. An address of its own could tell another host that the text was read.
 */
export function imageAddress(
  path: string,
  resolveImage: ProseOptions['resolveImage'],
): string | undefined {
  const written = withoutControls(path).trim();
  if (!resolveImage || !written || /^(?:[a-z][a-z\d+.-]*:|[/\\])/i.test(written)) return undefined;
  const address = withoutControls(resolveImage(written) ?? '');
  return /^\/(?![/\\])/.test(address) ? address : undefined;
}
