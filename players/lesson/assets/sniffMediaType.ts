const begins = (bytes: Uint8Array, ...start: readonly number[]) =>
  start.every((byte, at) => bytes[at] === byte);
const says = (bytes: Uint8Array, at: number, word: string) =>
  [...word].every((letter, place) => bytes[at + place] === letter.charCodeAt(0));

/** What a file is by its first bytes. Nothing for most kinds of films and sounds, which browsers find out by themselves. */
export function sniffMediaType(bytes: Uint8Array): string | undefined {
  if (bytes.length >= 8 && begins(bytes, 0x89, 0x50, 0x4e, 0x47)) return 'image/png';
  if (begins(bytes, 0xff, 0xd8, 0xff)) return 'image/jpeg';
  if (says(bytes, 0, 'GIF8')) return 'image/gif';
  if (bytes.length >= 12 && says(bytes, 0, 'RIFF')) {
    if (says(bytes, 8, 'WEBP')) return 'image/webp';
    if (says(bytes, 8, 'WAVE')) return 'audio/wav';
  }
  if (says(bytes, 0, 'ID3') || [0xfb, 0xf3, 0xf2].some((second) => begins(bytes, 0xff, second)))
    return 'audio/mpeg';
  if (bytes.length >= 12 && says(bytes, 4, 'ftyp')) return 'video/mp4';
  const text = new TextDecoder().decode(bytes.subarray(0, 256)).trimStart();
  return text.startsWith('<?xml') || text.startsWith('<svg') ? 'image/svg+xml' : undefined;
}
