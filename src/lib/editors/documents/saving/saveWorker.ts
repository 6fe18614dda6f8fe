import { savedDocument, type DocumentToSave } from './savedDocument.ts';

addEventListener('message', ({ data }: MessageEvent<DocumentToSave>) => {
  savedDocument(data).then(
    (bytes) => postMessage({ bytes }),
    (error: unknown) => postMessage({ error: String(error) }),
  );
});
