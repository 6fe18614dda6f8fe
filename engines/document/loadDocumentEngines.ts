import { loadLayoutEngine } from '../text/loadLayoutEngine.ts';
import { CrdtEditor } from './crdtEditor.ts';

/** All that a page needs to show documents. It is fetched once; after a failure, the next call tries again. */
export const loadDocumentEngines = async () => ({ CrdtEditor, ...(await loadLayoutEngine()) });
