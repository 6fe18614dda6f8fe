/** Some browsers read the bytes only after they have asked the person where the file is to go. */
const READ_WITHIN_MS = 10_000;

/** Hands data to the browser as a file to save. */
export function downloadBytes(data: BlobPart, fileName: string, mediaType: string): void {
  const address = URL.createObjectURL(new Blob([data], { type: mediaType }));
  downloadFrom(address, fileName);
  setTimeout(() => URL.revokeObjectURL(address), READ_WITHIN_MS);
}

/** The same for what lies at an address. */
export function downloadFrom(address: string, fileName: string): void {
  const link = document.createElement('a');
  link.href = address;
  link.download = fileName;
  document.body.append(link);
  link.click();
  link.remove();
}
