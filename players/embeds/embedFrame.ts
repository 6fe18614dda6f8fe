import { FILM_HOSTS } from '@dovrane/engines/lessons/filmHosts.ts';

/** Whose films a slide or a lesson may show in a frame, with where their players' addresses begin. */
const EMBED_HOSTS = new Map<string, string>([
  [FILM_HOSTS.youtube, '/embed/'],
  [FILM_HOSTS.vimeo, '/video/'],
]);

export const EMBED_SANDBOX = 'allow-scripts allow-same-origin allow-presentation allow-popups';

/** The address as browsers write it; null for one that may not be shown in a frame. */
export function validEmbedUrl(url: string | null | undefined): string | null {
  const found = url ? URL.parse(url) : null;
  if (found?.protocol !== 'https:' || found.username || found.password) return null;
  const begin = EMBED_HOSTS.get(found.hostname);
  return begin !== undefined && found.pathname.startsWith(begin) ? found.href : null;
}

export function embedFrame(
  url: string | null | undefined,
): { src: string; sandbox: string } | null {
  const src = validEmbedUrl(url);
  return src === null ? null : { src, sandbox: EMBED_SANDBOX };
}
