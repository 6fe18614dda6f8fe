import type { ArtifactStage } from '#lib/artifacts/stage.ts';
import { documentFileOf } from './documentFileOf.ts';
import { DocumentSession } from './documentSession.ts';
import DocumentStage from './DocumentStage.svelte';

const stage: ArtifactStage = {
  async open(host, files) {
    const file = documentFileOf(files) ?? '';
    return new DocumentSession(file, file === '' ? null : await host.transport.readAsset(file));
  },
  Stage: DocumentStage,
};
export default stage;
