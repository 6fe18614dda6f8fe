import { SHARED_TABLE } from '#lib/bridge/wire/sharedTable.ts';
import type { Area } from '../area/area.ts';
import { onlyAnswers } from './agent/onlyAnswers.ts';
import { together } from './agent/together.ts';
import { agentTools } from './agent/tools.ts';
import { agentThreadMigrations } from './callAgentOn.ts';
import { serveComments } from './comments/serveComments.ts';
import { commentMigrations } from './comments/storage.ts';
import { openRooms } from './rooms/rooms.ts';
import { serveRooms } from './rooms/serveRooms.ts';
import { roomMigrations } from './rooms/storage.ts';
import { setTable, tableFormat } from './table.ts';

export type CollabTools = ReturnType<typeof agentTools>;

/** What several people and agents write together, and what is said about it. */
export const collabArea: Area = {
  migrations: [roomMigrations, commentMigrations, agentThreadMigrations],
  tells: ['comments.changed'],
  rooms: { [SHARED_TABLE.kind]: tableFormat },
  examples: [together, onlyAnswers],
  open(service) {
    setTable(service);
    const rooms = openRooms(service);
    return {
      // What is stored is there only after the transaction.
      onArtifact: (_, { id }) => {
        setImmediate(() => service.stopping.aborted || rooms.keep(id));
      },
      storeWriting: (_, id) => rooms.keep(id),
      tools: agentTools(rooms),
      toolGroup: {
        name: 'shared texts',
        does: 'read and write them, answer comments',
        joinsFor: (_, { artifact, isComment = false }) =>
          isComment || artifact?.kind === SHARED_TABLE.kind,
      },
      routes(app) {
        serveRooms(app, service, rooms);
        serveComments(app, service);
      },
      stop: rooms.stop,
    };
  },
};
