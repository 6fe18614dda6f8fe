import type { Hono } from 'hono';
import { onArtifact } from '../../artifacts/assets.ts';
import { filesOfArtifact } from '../../artifacts/artifacts.ts';
import { fileNameOf, nameOfFile } from '../../artifacts/fileNames.ts';
import { withoutRecords } from '../../artifacts/kinds.ts';
import { mainFileOf } from '../../artifacts/mainFile.ts';
import { findExport, sendExport, unreadable } from '../../artifacts/sendExport.ts';
import { problem } from '../../common/refusal.ts';
import { savedAs, sendContent } from '../../common/sendContent.ts';
import type { Env, Service } from '../../common/service.ts';
import { sendZip } from '../../common/zipFile.ts';

/** An artefact as a file to keep: its main one as it is, or all of them in one. */
export function serveExport(app: Hono<Env>, service: Service): void {
  app.get(
    '/v1/artifacts/:id/export',
    onArtifact(service)(async (c, { artifact }) => {
      const format = c.req.query('format');
      const version = Number(c.req.query('version')) || undefined;
      const asked = { format, version };
      if (version === undefined) {
        // The last words may stand in its room alone.
        for (const { storeWriting } of service.handedIn) storeWriting?.(service, artifact.id);
      }
      if (format !== undefined || findExport(service, artifact, asked)) {
        return sendExport(c, service, artifact, asked);
      }
      const stored = filesOfArtifact(service, artifact.id, version);
      const files = withoutRecords(service, artifact, stored);
      const main = mainFileOf(artifact, files);
      if (main) {
        c.header('Content-Disposition', savedAs(nameOfFile(artifact, main)));
        return sendContent(c, service, main);
      }
      if (files.length === 0) {
        return problem(c, unreadable('It holds nothing.'));
      }
      const changedAt = artifact.updatedAt;
      const packed = files.map(({ path: name, ...file }) => ({ ...file, name, changedAt }));
      return sendZip(c, service, `${fileNameOf(artifact.title)}.zip`, packed);
    }),
  );
}
