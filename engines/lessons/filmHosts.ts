/** Where film sites have the players that slides and lessons show in frames. Pages load frames of no other host. */
export const FILM_HOSTS = {
  youtube: 'www.youtube.com',
  /** Remembers nobody who has not pressed play. */
  youtubePrivate: 'www.youtube-nocookie.com',
  vimeo: 'player.vimeo.com',
} as const;
