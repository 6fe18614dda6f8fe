import { deviceAdapter } from '#lib/bridge/device/deviceAdapter.ts';

const DOCX_MIME = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document';

/** Hands a document to the person. */
export function saveDocx(bytes: Uint8Array, name: string): void {
  const blob = new Blob([new Uint8Array(bytes)], { type: DOCX_MIME });
  deviceAdapter.saveFile(blob, name);
}
