import type { Hono } from 'hono';
import { onArtifact } from '../../artifacts/assets.ts';
import { filesOfArtifact } from '../../artifacts/artifacts.ts';
import { fileNameOf, nameOfFile } from '../../artifacts/fileNames.ts';
import { problem, refuse } from '../../common/refusal.ts';
import { savedAs, sendContent } from '../../common/sendContent.ts';
import type { Env, Service } from '../../common/service.ts';
import { mainFileOf } from '../making/mainFile.ts';
import { sendZip } from './zipOf.ts';

/** An artefact as a file to keep: its main one as it is, or all of them in one. */
export function serveExport(app: Hono<Env>, service: Service): void {
  app.get(
    '/v1/artifacts/:id/export',
    onArtifact(service)((c, { artifact }) => {
      // Other formats come with the editors that write them.
      if (c.req.query('format') !== undefined) {
        return problem(c, refuse(400, 'Nothing here writes this format.'));
      }
      const version = Number(c.req.query('version')) || undefined;
      const files = filesOfArtifact(service, artifact.id, version);
      const main = mainFileOf(artifact, files);
      if (main) {
        c.header('Content-Disposition', savedAs(nameOfFile(artifact, main)));
        return sendContent(c, service, main);
      }
      if (files.length === 0) {
        const reason = 'artifact_content_unreadable';
        return problem(c, refuse(409, 'It holds nothing.', { reason }));
      }
      const changedAt = artifact.updatedAt;
      const packed = files.map(({ path: name, ...file }) => ({ ...file, name, changedAt }));
      return sendZip(c, service, `${fileNameOf(artifact.title)}.zip`, packed);
    }),
  );
}
