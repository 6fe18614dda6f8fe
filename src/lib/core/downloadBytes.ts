/** Hands data to the browser as a file to save. */
export function downloadBytes(data: BlobPart, fileName: string, mediaType: string): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(new Blob([data], { type: mediaType }));
  link.download = fileName;
  document.body.append(link);
  link.click();
  link.remove();
  URL.revokeObjectURL(link.href);
}
