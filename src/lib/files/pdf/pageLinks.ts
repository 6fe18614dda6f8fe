import type { PDFDocumentProxy } from 'pdfjs-dist';

type Viewer = typeof import('pdfjs-dist/web/pdf_viewer.mjs');

/** What the links of a page do: those to the web open beside ours, those within the document lead to their page. */
export function pageLinks(
  viewer: Viewer,
  eventBus: InstanceType<Viewer['EventBus']>,
  document: PDFDocumentProxy,
  onPage: (index: number) => void,
) {
  const linkService = new viewer.PDFLinkService({
    eventBus,
    externalLinkTarget: viewer.LinkTarget.BLANK,
    externalLinkRel: 'noopener noreferrer nofollow',
    ignoreDestinationZoom: true,
  });
  linkService.setDocument(document);
  linkService.setViewer({
    scrollPageIntoView: ({ pageNumber }: { pageNumber: number }) => onPage(pageNumber - 1),
  });
  return {
    linkService,
    annotationEditorUIManager: null,
    annotationStorage: null,
    downloadManager: null,
    enableScripting: false,
    fieldObjectsPromise: null,
    findController: null,
    hasJSActionsPromise: null,
  };
}
