import type { Area } from '../area/area.ts';
import { fileReaderOf } from '../reading/fileReader.ts';
import { removeBase } from './bases.ts';
import { knowledgeChannels } from './channels.ts';
import { answerFromFiles } from './examples.ts';
import { baseOfProject, heldByProject } from './finding/projectFiles.ts';
import { knowledgeTools } from './finding/tools.ts';
import { readSources } from './readSources.ts';
import { answerFromFilesSkill } from './skill.ts';
import { keptSources, serveSources } from './sources.ts';
import { knowledgeMigrations } from './storage.ts';
import { dropLeftUploads, serveUploads } from './uploads.ts';

export type { KnowledgeTools } from './finding/tools.ts';

/** Files of projects that agents have read. */
export const knowledgeArea: Area = {
  migrations: [knowledgeMigrations],
  channels: knowledgeChannels,
  routes(app, service) {
    serveUploads(app, service);
    serveSources(app, service);
  },
  tells: ['knowledge.changed'],
  tools: knowledgeTools,
  toolGroup: {
    name: 'project files',
    does: 'search in them',
    joinsFor: (service, { place }) => baseOfProject(service, place) !== undefined,
  },
  skills: [answerFromFilesSkill],
  examples: [answerFromFiles],
  finds: heldByProject,
  keeps: keptSources,
  goesWith: { project: removeBase },
  open(service) {
    const uploads = dropLeftUploads(service);
    const reading = readSources(service, fileReaderOf(service));
    return {
      stop() {
        uploads.stop();
        reading.stop();
      },
    };
  },
};
