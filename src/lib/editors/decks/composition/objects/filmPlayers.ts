interface Wishes {
  autoplay: boolean;
  muted: boolean;
  loop: boolean;
}

const PLAYERS: readonly {
  names: RegExp;
  player: string;
  muted: string;
}[] = [
  {
    names: /^https?:\/\/(?:(?:www\.|m\.)?youtube\.com\/.*[?&]v=|youtu\.be\/)([\w-]+)/i,
    player: 'https://www.youtube.com/embed/',
    muted: 'mute',
  },
  {
    names: /^https?:\/\/(?:www\.)?vimeo\.com\/(\d+)/i,
    player: 'https://player.vimeo.com/video/',
    muted: 'muted',
  },
];

/** Where a film plays that its host shows in a player of its own. */
export function playerAddress(address: string, { autoplay, muted, loop }: Wishes): string | null {
  for (const { names, player, muted: quiet } of PLAYERS) {
    const id = names.exec(address)?.[1];
    if (id === undefined) continue;
    const wishes = Object.entries({ autoplay, [quiet]: muted, loop }).filter(([, is]) => is);
    const query = wishes.map(([name]) => `${name}=1`).join('&');
    return `${player}${id}${query && `?${query}`}`;
  }
  return null;
}
