import type { Area } from './area/area.ts';
import { agenda, type Agenda } from './agenda/area.ts';
import { care, type Care } from './care/area.ts';
import { projects, type Projects } from './projects/area.ts';
import { runs, type Runs } from './runs/area.ts';
import { settings, type Settings } from './settings/area.ts';
import type { Shell } from './shell/texts.ts';
import { sites, type Sites } from './sites/area.ts';
import { threads, type Threads } from './threads/area.ts';

/** The areas of the product, in the order of the main menu. Only the start of a page reads this list. */
export const areas: readonly Area[] = [threads, projects, runs, agenda, care, sites, settings];

/** What they hand in of texts, channels and live events, for the types of all. */
export interface AreaTypes {
  shell: Shell;
  threads: Threads;
  projects: Projects;
  runs: Runs;
  agenda: Agenda;
  care: Care;
  sites: Sites;
  settings: Settings;
}
