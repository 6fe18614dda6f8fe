import { endingOf } from '../../mediaType.ts';

/** What an address holds itself: "data:image/png;base64,…". Null for any other. */
export function dataUrlBytes(
  dataUrl: string,
): { bytes: Uint8Array<ArrayBuffer>; ext: string } | null {
  const [, head = '', content] = /^data:([^,]*),(.*)$/is.exec(dataUrl) ?? [];
  if (content === undefined || !/;\s*base64\s*(;|$)/i.test(head)) return null;
  const [type = ''] = head.split(';');
  try {
    const letters = atob(content);
    const bytes = Uint8Array.from(letters, (letter) => letter.charCodeAt(0));
    return { bytes, ext: endingOf(type.trim() || 'application/octet-stream') ?? 'png' };
  } catch {
    return null;
  }
}
