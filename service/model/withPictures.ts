import type { ModelMessage } from './messages.ts';

/** Words and pictures in the form in which servers take them; `pictures` are the ones to be shown. */
export function withPictures(
  message: ModelMessage,
  pictures: ReadonlyMap<string, string> = new Map(),
): object {
  if (message.role !== 'user' || !message.pictures) return message;
  const { role, content } = message;
  const shown = message.pictures.flatMap(({ name, sha256 }) => {
    const url = pictures.get(sha256);
    return url === undefined ? [] : [{ name, url }];
  });
  const hidden = message.pictures.length - shown.length;
  const text = hidden > 0 ? `${content}\n\n${NOT_SHOWN}` : content;
  if (shown.length === 0) return { role, content: text };
  const parts = shown.flatMap(({ name, url }) => [
    { type: 'text', text: `${name}:` },
    { type: 'image_url', image_url: { url } },
  ]);
  return { role, content: [...parts, { type: 'text', text }] };
}

const NOT_SHOWN =
  '(You do not see all pictures that are named here. Say so if it matters, and do not guess what they show.)';
