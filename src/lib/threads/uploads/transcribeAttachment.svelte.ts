import { fetchFrom } from '#lib/area/fetchFrom.ts';
import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import { threadFileAssetPath } from '#lib/bridge/files/threadFileAddress.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { tellLostPart } from '#lib/loading/tellLostPart.ts';
import { speech } from '#lib/speech/area.ts';

type MediaModule = typeof import('#lib/speech/transcribeMedia.ts');

/** Enough to recognise a film by. */
const SHOWN_LETTERS = 240;

/** Where the film lies whose sound is being written down: one at a time. */
let busyPlace = $state<string | null>(null);

export const transcribedPlace = () => busyPlace;

/** Tells the person what is said at the beginning of a film that they have attached. */
export async function transcribeAttachment(
  { name: file, relPath, path }: MessageAttachment,
  threadId: string,
  note: (text: string) => void,
): Promise<void> {
  const place = relPath ?? path;
  if (busyPlace !== null || !place) return;
  busyPlace = place;
  const media = await fetchFrom(speech, () => import('#lib/speech/transcribeMedia.ts')).catch(
    tellLostPart,
  );
  if (media) note(await beginningOf(media, file, threadFileAssetPath(threadId, place)));
  busyPlace = null;
}

async function beginningOf(
  { transcribeMedia, TranscribeMediaError, transcribeErrorMessage }: MediaModule,
  file: string,
  address: string,
): Promise<string> {
  try {
    const text = (await transcribeMedia(address)).text.trim();
    if (text === '') throw new TranscribeMediaError('no_audio');
    const shown = text.length > SHOWN_LETTERS ? `${text.slice(0, SHOWN_LETTERS)}…` : text;
    return translate('chat.notice.captionsOf', { file, text: shown });
  } catch (failure) {
    const { key, params } = transcribeErrorMessage(failure);
    return translate('chat.notice.transcriptionFailed', { file, why: translate(key, params) });
  }
}
