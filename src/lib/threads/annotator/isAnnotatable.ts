/** The pictures that every browser draws, and that the service gives out small. */
const BY_TYPE = /^image\/(?:png|jpeg|webp|gif|avif)$/;
const BY_NAME = /\.(?:png|jpe?g|webp|gif|avif)$/i;

/** Whether a person can draw on a file; one of no known type is judged by its name. */
export function isAnnotatable({ name, mimeType }: { name: string; mimeType: string }): boolean {
  return mimeType === 'application/octet-stream' ? BY_NAME.test(name) : BY_TYPE.test(mimeType);
}
