import type { Artifact, ArtifactFile } from './artifacts.ts';

/** Programs of Windows take these for devices, whatever comes after them. */
const DEVICE = /^(?:con|prn|aux|nul|com\d|lpt\d)(?=\.|$)/i;
const LONGEST = 100;

/** A title as people write it, without the signs that some file systems refuse. */
export function fileNameOf(title: string): string {
  const plain = title.replaceAll(/[\\/:*?"<>|\s\p{Cc}]+/gu, ' ').trim();
  const short = Array.from(plain).slice(0, LONGEST).join('');
  return short.replace(/^[. ]+|[. ]+$/g, '').replace(DEVICE, '$&_') || 'text';
}

/** The ending of a path, with its dot and in small letters. */
export const endingOf = (path: string) =>
  /[^/](\.[^./\s]{1,10})$/.exec(path)?.[1]?.toLowerCase() ?? '';

/** What a file of an artefact is called where it stands alone: its title, and what kind of file it is. */
export function nameOfFile(
  { title }: Pick<Artifact, 'title'>,
  { path }: Pick<ArtifactFile, 'path'>,
) {
  const ending = endingOf(path);
  const isNamed = ending !== '' && title.toLowerCase().endsWith(ending);
  return fileNameOf(isNamed ? title.slice(0, -ending.length) : title) + ending;
}
