import { LESSON_RECORD } from '#lib/bridge/wire/lessonFiles.ts';
import type { Area } from '../area/area.ts';
import { assistantChannel } from './assistant/assistantChannel.ts';
import { lessonToPlay } from './example/lessonToPlay.ts';
import { workInLesson } from './example/workInLesson.ts';
import { newLesson } from './newLesson.ts';
import { lessonSkill } from './lessonSkill.ts';
import { lessonTools } from './lessonTools.ts';
import { lessonPackages } from './packageLesson.ts';
import { lessonRoom, lessonRoomMigrations } from './room/lessonRoom.ts';
import { lessonExport } from './storedLesson.ts';

export type { LessonTools } from './lessonTools.ts';

/** Lessons that people play, which agents write section by section. */
export const lessonsArea: Area = {
  migrations: [lessonRoomMigrations],
  channels: assistantChannel,
  tools: lessonTools,
  toolGroup: { name: 'lessons', does: 'write them' },
  skills: [lessonSkill],
  examples: [workInLesson, lessonToPlay],
  kinds: [
    {
      kind: 'dvf',
      alsoFinds: ['.dvf'],
      onlyForWriters: [LESSON_RECORD],
      forAgents: {
        tools: 'lessons that people play',
        read: 'read_lesson',
        change: 'change_lesson',
        scenario: 'workInLesson',
      },
    },
  ],
  begins: { dvf: newLesson },
  exports: [lessonExport, ...lessonPackages],
  rooms: { dvf: lessonRoom },
};
