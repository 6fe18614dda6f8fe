import type { ArtifactStage } from '#lib/artifacts/stage.ts';
import { openDocumentSession } from './openDocumentSession.ts';
import DocumentStage from './DocumentStage.svelte';
import DocumentToolbar from './DocumentToolbar.svelte';

export const documentStage: ArtifactStage = {
  open: openDocumentSession,
  Stage: DocumentStage,
  Toolbar: DocumentToolbar,
};
export default documentStage;
