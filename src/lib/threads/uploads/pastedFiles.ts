/** What browsers call a picture that was copied as such, and not as a file. */
const UNNAMED = /^(?:image\.\w+)?$/i;

/**
 * The files of a paste; none where it is text that is meant. Cells of a spreadsheet bring their picture
 * along, beside formatted text. Plain text alone says nothing: copied files can bring their names.
 */
export function pastedFiles(clipboard: DataTransfer | null, at: Date, timeZone: string): File[] {
  const types = clipboard?.types ?? [];
  const isFormatted = types.includes('text/html') || types.includes('text/rtf');
  if (isFormatted && types.includes('text/plain')) return [];
  return Array.from(clipboard?.files ?? [], (file) => namedPicture(file, at, timeZone));
}

/** A picture without a name is called after the day and the time: "2027-01-31 14.05.09.png". */
function namedPicture(file: File, at: Date, timeZone: string): File {
  const { name, type } = file;
  if (!UNNAMED.test(name) || !type.startsWith('image/')) return file;
  // Swedish dates stand in the order in which names sort.
  const when = at.toLocaleString('sv-SE', { timeZone }).replaceAll(':', '.');
  const ending = type.replace(/^image\/(?:x-)?|\+.*$/g, '');
  return new File([file], `${when}.${ending}`, { type });
}
