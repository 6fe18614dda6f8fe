import { loadTogether } from '../together/loroInPage.ts';

/** All that a page of the application needs to write a web page together. After a failure, the next call tries again. */
export async function loadPageDocument() {
  const [pageDoc, bindings] = await Promise.all([
    import('./pageDoc.ts'),
    import('./fileBindings.ts'),
    loadTogether(),
  ]);
  return { ...pageDoc, ...bindings };
}

export type PageDocumentModule = Awaited<ReturnType<typeof loadPageDocument>>;
