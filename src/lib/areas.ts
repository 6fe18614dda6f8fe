import type { Area } from '#lib/area/area.ts';
import { agenda, type Agenda } from '#lib/agenda/area.ts';
import { campaigns, type Campaigns } from './campaigns/area.ts';
import { care, type Care } from '#lib/care/area.ts';
import { atWork, type AtWork } from '#lib/atWork/area.ts';
import { artifacts, type Artifacts } from '#lib/artifacts/area.ts';
import { collab, type Collab } from '#lib/collab/area.ts';
import { decks, type Decks } from '#lib/editors/decks/area.ts';
import { documents, type Documents } from '#lib/editors/documents/area.ts';
import { graphics, type Graphics } from '#lib/editors/graphics/area.ts';
import { groups, type Groups } from './groups/area.ts';
import { lessons, type Lessons } from '#lib/editors/lessons/area.ts';
import { notes, type Notes } from '#lib/editors/notes/area.ts';
import { sheets, type Sheets } from '#lib/editors/sheets/area.ts';
import { video, type Video } from '#lib/editors/video/area.ts';
import { files, type Files } from '#lib/files/area.ts';
import { goals, type Goals } from '#lib/goals/area.ts';
import { ideas, type Ideas } from '#lib/ideas/area.ts';
import { knowledge, type Knowledge } from '#lib/knowledge/area.ts';
import { library, type Library } from '#lib/library/area.ts';
import { m365, type M365 } from '#lib/m365/area.ts';
import { memory, type Memory } from '#lib/memory/area.ts';
import { projects, type Projects } from '#lib/projects/area.ts';
import { revision, type Revision } from '#lib/revision/area.ts';
import { runs, type Runs } from '#lib/runs/area.ts';
import { settings, type Settings } from '#lib/settings/area.ts';
import { sharing, type Sharing } from '#lib/sharing/area.ts';
import type { Shell } from '#lib/shell/texts.ts';
import { sites, type Sites } from '#lib/sites/area.ts';
import { skills, type Skills } from '#lib/skills/area.ts';
import { speech, type Speech } from '#lib/speech/area.ts';
import { threads, type Threads } from '#lib/threads/area.ts';
import { activity, type Activity } from './activity/area.ts';
import { programs, type Programs } from './programs/area.ts';
import { tasks, type Tasks } from './tasks/area.ts';
import { mail, type Mail } from './mail/area.ts';
import { today, type Today } from '#lib/today/area.ts';

/** The areas of the product, in the order of the main menu and of the kinds of artefacts. Only the start of a page reads this list. */
export const areas: readonly Area[] = [
  threads,
  projects,
  runs,
  atWork,
  agenda,
  care,
  sites,
  settings,
  files,
  documents,
  sheets,
  decks,
  lessons,
  graphics,
  notes,
  video,
  artifacts,
  library,
  m365,
  knowledge,
  memory,
  skills,
  sharing,
  collab,
  speech,
  revision,
  groups,
  campaigns,
  goals,
  programs,
  today,
  activity,
  tasks,
  mail,
  ideas,
];

/** What they hand in of texts, channels and live events, for the types of all. */
export interface AreaTypes {
  shell: Shell;
  threads: Threads;
  projects: Projects;
  knowledge: Knowledge;
  memory: Memory;
  skills: Skills;
  runs: Runs;
  atWork: AtWork;
  agenda: Agenda;
  care: Care;
  sites: Sites;
  settings: Settings;
  files: Files;
  artifacts: Artifacts;
  library: Library;
  m365: M365;
  sharing: Sharing;
  collab: Collab;
  documents: Documents;
  sheets: Sheets;
  graphics: Graphics;
  decks: Decks;
  lessons: Lessons;
  notes: Notes;
  video: Video;
  speech: Speech;
  revision: Revision;
  groups: Groups;
  campaigns: Campaigns;
  goals: Goals;
  programs: Programs;
  today: Today;
  activity: Activity;
  tasks: Tasks;
  mail: Mail;
  ideas: Ideas;
}
