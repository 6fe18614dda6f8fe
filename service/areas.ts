import type { Area } from './common/service.ts';
import { demonstrationArea } from './demonstration/demonstrationArea.ts';
import { draftsArea } from './drafts/draftsArea.ts';
import { filesArea } from './files/filesArea.ts';
import { liveArea } from './live/liveArea.ts';
import { notificationsArea } from './notifications/notificationsArea.ts';
import { projectsArea } from './projects/projectsArea.ts';
import { runsArea } from './runs/runsArea.ts';
import { secretsArea } from './secrets/secretsArea.ts';
import { sessionArea } from './session/sessionArea.ts';
import { settingsArea } from './settings/settingsArea.ts';
import { threadListsArea } from './threads/threadListsArea.ts';
import { threadsArea } from './threads/threadsArea.ts';
import { verticalsArea } from './verticals/verticalsArea.ts';

/** The areas of the service, in the order in which they are opened. */
export const areas: readonly Area[] = [
  sessionArea,
  liveArea,
  projectsArea,
  threadsArea,
  threadListsArea,
  draftsArea,
  filesArea,
  runsArea,
  secretsArea,
  verticalsArea,
  settingsArea,
  notificationsArea,
  demonstrationArea,
];
