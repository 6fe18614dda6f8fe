import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import { scaledPicture } from '../../common/scaledPicture.ts';
import type { Service } from '../../common/service.ts';
import { loadSharp } from '../../common/sharp.ts';
import type { ModelMessage, ShownPicture } from '../../model/messages.ts';

/** So many are shown at once, the newest ones, and less where there is little room. */
const MOST_PICTURES = 8;
/** What one takes, roughly. */
const PICTURE_TOKENS = 1_200;
/** Models see no more than this, in pixels. */
const LONGEST_SIDE = 1_024;

/** Which of the files that came with a person's words a model can be shown. */
export function picturesAmong(attachments: readonly MessageAttachment[] = []): ShownPicture[] {
  return attachments.flatMap(({ name, mimeType, sha256 }) =>
    sha256 !== undefined && /^image\/(?!svg)/.test(mimeType) ? { name, mimeType, sha256 } : [],
  );
}

/** How many of a conversation's pictures are shown, and how much of the room they take, in tokens. */
export function roomForPictures(
  messages: readonly ModelMessage[],
  room: number,
): { count: number; tokens: number } {
  const most = Math.min(MOST_PICTURES, Math.floor(room / 2 / PICTURE_TOKENS));
  const count = Math.min(picturesIn(messages).length, most);
  return { count, tokens: count * PICTURE_TOKENS };
}

function picturesIn(messages: readonly ModelMessage[]): ShownPicture[] {
  return messages.flatMap((one) => (one.role === 'user' ? (one.pictures ?? []) : []));
}

/** The newest pictures of a conversation, by digest, as a model is shown them. */
export async function showPictures(
  service: Service,
  messages: readonly ModelMessage[],
  count: number,
): Promise<ReadonlyMap<string, string>> {
  const shown = new Map<string, string>();
  for (const picture of picturesIn(messages).toReversed()) {
    if (shown.size >= count) break;
    const address = shown.get(picture.sha256) ?? (await addressOf(service, picture));
    if (address !== undefined) shown.set(picture.sha256, address);
  }
  return shown;
}

/** Every server reads JPEG; pages get another kind. */
async function addressOf(service: Service, picture: ShownPicture): Promise<string | undefined> {
  const { sha256, mimeType: type } = picture;
  const scaled = await scaledPicture(service, { sha256, type, width: LONGEST_SIDE });
  if (!scaled) return undefined;
  const sharp = await loadSharp();
  const bytes = await sharp(scaled.bytes)
    .resize({ width: LONGEST_SIDE, height: LONGEST_SIDE, fit: 'inside', withoutEnlargement: true })
    .flatten({ background: 'white' })
    .jpeg({ quality: 80 })
    .toBuffer();
  return `data:image/jpeg;base64,${bytes.toString('base64')}`;
}
