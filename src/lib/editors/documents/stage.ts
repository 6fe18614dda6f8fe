import type { ArtifactStage } from '#lib/artifacts/stage.ts';
import { documentFileOf } from './documentFileOf.ts';
import { DocumentSession } from './documentSession.ts';
import DocumentStage from './DocumentStage.svelte';

const stage: ArtifactStage = {
  async open(host, files) {
    const file = documentFileOf(files) ?? '';
    // The viewer of texts reads them itself.
    const bytes = host.format === 'docx' ? await host.transport.readAsset(file) : null;
    return new DocumentSession(file, bytes);
  },
  Stage: DocumentStage,
};
export default stage;
