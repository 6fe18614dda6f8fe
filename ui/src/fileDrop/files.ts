export interface Refusal {
  file: File;
  reason: 'type' | 'size';
}

/** Whether a file is of a kind that the list names, as for a file input: ".pdf, image/*, text/plain". */
export function accepts({ name, type }: Pick<File, 'name' | 'type'>, accept?: string): boolean {
  const kinds = (accept ?? '').split(',').flatMap((kind) => kind.trim().toLowerCase() || []);
  const mime = type.toLowerCase();
  return (
    kinds.length === 0 ||
    kinds.some((kind) => {
      if (kind.startsWith('.')) return name.toLowerCase().endsWith(kind);
      return kind.endsWith('/*') ? mime.startsWith(kind.slice(0, -1)) : mime === kind;
    })
  );
}

/** Parts the files that may be taken from those that are refused, and says why; the size is in bytes. */
export function admit(
  files: Iterable<File>,
  { accept, maxSize }: { accept?: string | undefined; maxSize?: number | undefined },
): { kept: File[]; refused: Refusal[] } {
  const kept: File[] = [];
  const refused: Refusal[] = [];
  for (const file of files) {
    if (!accepts(file, accept)) refused.push({ file, reason: 'type' });
    else if (maxSize !== undefined && file.size > maxSize) refused.push({ file, reason: 'size' });
    else kept.push(file);
  }
  return { kept, refused };
}

/** The files of a field after some were added: each once or, in a field for one file, the last of them. */
export function mergeFiles(
  current: readonly File[],
  added: readonly File[],
  multiple: boolean,
): File[] {
  if (!multiple) return added.slice(-1);
  const files = [...current];
  for (const file of added) {
    if (!files.some((other) => isSame(other, file))) files.push(file);
  }
  return files;
}

const isSame = (one: File, other: File) =>
  one.name === other.name && one.size === other.size && one.lastModified === other.lastModified;

/** The words for bytes, kilobytes, megabytes and gigabytes. */
export type SizeUnits = readonly [string, string, string, string];

/** 1536 is 1.5 kilobytes: a kilobyte has 1024 bytes. */
export function fileSize(bytes: number, units: SizeUnits, locale = 'de-CH'): string {
  let value = bytes;
  let rung = 0;
  while (value >= 1024 && rung < units.length - 1) {
    value /= 1024;
    rung += 1;
  }
  const format = new Intl.NumberFormat(locale, { maximumFractionDigits: rung === 0 ? 0 : 1 });
  return `${format.format(value)} ${units[rung]}`;
}
