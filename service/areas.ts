import { activityArea } from './activity/area.ts';
import type { Area } from './area/area.ts';
import { artifactsArea, type ArtifactTools } from './artifacts/area.ts';
import { auditArea } from './audit/area.ts';
import { blogArea } from './blog/area.ts';
import { campaignsArea } from './campaigns/area.ts';
import { careArea } from './care/area.ts';
import { collabArea, type CollabTools } from './collab/area.ts';
import { connectorsArea } from './connectors/area.ts';
import { decksArea, type DeckTools } from './decks/area.ts';
import { demonstrationArea } from './demonstration/area.ts';
import { documentsArea, type WordTools } from './documents/area.ts';
import { goalsArea, type GoalTools } from './goals/area.ts';
import { graphicsArea, type GraphicTools } from './graphics/area.ts';
import { groupsArea } from './groups/area.ts';
import { ideasArea } from './ideas/area.ts';
import { knowledgeArea, type KnowledgeTools } from './knowledge/area.ts';
import { lessonsArea, type LessonTools } from './lessons/area.ts';
import { libraryArea, type LibraryTools } from './library/area.ts';
import { liveArea } from './live/area.ts';
import { looksArea } from './looks/area.ts';
import { m365Area, type M365Tools } from './m365/area.ts';
import { memoryArea, type MemoryTools } from './memory/area.ts';
import { mailArea, type MailTools } from './mail/area.ts';
import { notesArea } from './notes/area.ts';
import { notificationsArea } from './notifications/area.ts';
import { permissionsArea } from './permissions/area.ts';
import { picturesArea } from './pictures/area.ts';
import { programsArea } from './programs/area.ts';
import { projectsArea } from './projects/area.ts';
import { revisionArea, type CardTools } from './revision/area.ts';
import { runsArea, type RunTools } from './runs/area.ts';
import { sessionArea } from './session/area.ts';
import { settingsArea, type SecretTools } from './settings/area.ts';
import { sharingArea } from './sharing/area.ts';
import { sheetsArea, type SheetTools } from './sheets/area.ts';
import { skillsArea, type SkillTools } from './skills/area.ts';
import { speechArea } from './speech/area.ts';
import { streamArea, type StreamTools } from './stream/area.ts';
import { tasksArea, type TaskTools } from './tasks/area.ts';
import { threadsArea, type ThreadTools } from './threads/area.ts';
import { todayArea } from './today/area.ts';
import { uploadsArea } from './uploads/area.ts';
import { webPagesArea, type PageTools } from './webPages/area.ts';

/**
 * The areas of the product, with what the service needs for itself before them. They are opened in
 * this order, and the examples of agents are tried in it: one of the runs' suits every request, so they
 * stand last. Only the start of the service reads this list.
 */
export const areas: readonly Area[] = [
  sessionArea,
  liveArea,
  notificationsArea,
  uploadsArea,

  auditArea,
  settingsArea,
  connectorsArea,
  projectsArea,
  threadsArea,
  permissionsArea,
  memoryArea,
  skillsArea,
  knowledgeArea,
  artifactsArea,
  libraryArea,
  m365Area,
  // It answers for the links that posts have, before those to things.
  blogArea,
  sharingArea,
  // Its requests may come with an open document, which the next one would revise.
  revisionArea,
  documentsArea,
  sheetsArea,
  decksArea,
  lessonsArea,
  graphicsArea,
  notesArea,
  groupsArea,
  activityArea,
  mailArea,
  campaignsArea,
  goalsArea,
  programsArea,
  todayArea,
  webPagesArea,
  streamArea,
  collabArea,
  careArea,
  tasksArea,
  ideasArea,
  picturesArea,
  looksArea,
  speechArea,
  demonstrationArea,
  runsArea,
];

/** The names of the tools that they hand in, for the types of examples. */
export type ToolName =
  | keyof SecretTools
  | keyof ThreadTools
  | keyof MemoryTools
  | keyof SkillTools
  | keyof KnowledgeTools
  | keyof ArtifactTools
  | keyof WordTools
  | keyof SheetTools
  | keyof DeckTools
  | keyof LessonTools
  | keyof GraphicTools
  | keyof CardTools
  | keyof PageTools
  | keyof LibraryTools
  | keyof M365Tools
  | keyof MailTools
  | keyof GoalTools
  | keyof TaskTools
  | keyof CollabTools
  | keyof StreamTools
  | keyof RunTools;
