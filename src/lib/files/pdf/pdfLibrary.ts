import * as pdfjs from 'pdfjs-dist';

/** The build puts them there. */
const folder = `/pdf/${pdfjs.version}`;
pdfjs.GlobalWorkerOptions.workerSrc = `${folder}/build/pdf.worker.min.mjs`;

/** An address, or the bytes of a file; with that, the file can no longer be read by others. */
export type PdfSource = string | Blob | Uint8Array;

/** Begins to open a file. Its promise fails for what is no PDF, and for files that ask for a password. */
export async function openPdf(source: PdfSource) {
  const from =
    typeof source === 'string'
      ? { url: source }
      : { data: source instanceof Blob ? new Uint8Array(await source.arrayBuffer()) : source };
  return pdfjs.getDocument({
    ...from,
    cMapUrl: `${folder}/cmaps/`,
    standardFontDataUrl: `${folder}/standard_fonts/`,
    iccUrl: `${folder}/iccs/`,
    wasmUrl: `${folder}/wasm/`,
  });
}

export { pdfjs };
