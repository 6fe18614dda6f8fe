import { FILM_HOSTS } from '@dovrane/engines/lessons/filmHosts.ts';
import { embedFrame } from '@dovrane/players/embeds/embedFrame.ts';
import { videoEmbedUrl } from '@dovrane/players/embeds/videoEmbedUrl.ts';

/** People copy the address of a film's page; frames show that of its player. Any other address stays as it is. */
export function filmFrameAddress(typed: string): string {
  const player = embedFrame(typed) ? null : videoEmbedUrl(typed);
  if (!player) return typed;
  const { hostname, pathname } = new URL(player);
  const host = hostname === FILM_HOSTS.vimeo ? hostname : FILM_HOSTS.youtube;
  return `https://${host}${pathname}`;
}
