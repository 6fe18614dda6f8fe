import { isText, type Payload } from '#lib/bridge/runEvents/payload.ts';
import { shortAddress } from './shortAddress.ts';

const NAMES = [
  'url',
  'urls',
  'query',
  'queries',
  'path',
  'file_path',
  'pattern',
  'command',
  'title',
];

/** What a call is about, from whichever argument says it; of a list, the first. */
export function argsObjectText(args: Payload): string | undefined {
  for (const name of NAMES) {
    const texts = [args[name]].flat().filter(isText);
    const [first] = texts;
    if (first === undefined) continue;
    const text = name.startsWith('url') ? shortAddress(first.trim()) : first.trim();
    return texts.length > 1 ? `${text} +${texts.length - 1}` : text;
  }
  return undefined;
}
