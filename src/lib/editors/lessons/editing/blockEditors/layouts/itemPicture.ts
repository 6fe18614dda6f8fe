import { mediaIn } from '@dovrane/engines/lessons/kinds/media.ts';
import { textIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { isRecord } from '@dovrane/engines/lessons/together/flow.ts';
import { NO_MEDIA, type MediaSource } from '../blockMedia.ts';

/** The picture of an item; nothing when it has none, or a file says outright that it should not. */
export function pictureOf({ image }: Stored): MediaSource | undefined {
  if (!image || (typeof image !== 'string' && !isRecord(image))) return undefined;
  const resolved = isRecord(image) ? textIn(image['resolved']) : '';
  return { ...NO_MEDIA, ...mediaIn(image), ...(resolved && { resolved }) };
}

/** With all that its file says, also what nobody shows here. */
export const changedPicture = ({ image }: Stored, change: Partial<MediaSource>): Stored => ({
  ...(isRecord(image) ? image : mediaIn(image)),
  ...change,
});
