import { FILM_HOSTS } from '@dovrane/engines/lessons/filmHosts.ts';

const YOUTUBE = /(?:youtube\.com\/(?:watch\?v=|embed\/)|youtu\.be\/)([\w-]{11})/;
const VIMEO = /vimeo\.com\/(\d+)/;

/** Where the site itself plays a film, by the address that people copy; null when the address is that of a file. */
export function videoEmbedUrl(address: string): string | null {
  const [, youtube] = YOUTUBE.exec(address) ?? [];
  if (youtube) return `https://${FILM_HOSTS.youtubePrivate}/embed/${youtube}?rel=0`;
  const [, vimeo] = VIMEO.exec(address) ?? [];
  return vimeo ? `https://${FILM_HOSTS.vimeo}/video/${vimeo}?dnt=1` : null;
}
