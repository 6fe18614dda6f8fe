/** Everybody has one of these, on every device the same. */
export const PRESENCE_COLORS = [
  '#e8590c',
  '#2f9e44',
  '#1971c2',
  '#ae3ec9',
  '#0c8599',
  '#e03131',
  '#5f3dc4',
  '#f08c00',
] as const;

export type PresenceColor = (typeof PRESENCE_COLORS)[number];

/** That of a person, by their name. */
export function presenceColorOf(text: string): PresenceColor {
  let sum = 0;
  for (let at = 0; at < text.length; at += 1) sum = (sum * 31 + text.charCodeAt(at)) >>> 0;
  return PRESENCE_COLORS[sum % PRESENCE_COLORS.length] ?? PRESENCE_COLORS[0];
}
