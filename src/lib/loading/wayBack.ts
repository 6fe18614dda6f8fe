import { activityHref } from '#lib/core/routes/activity.ts';
import { patientsHref } from '#lib/core/routes/care.ts';
import { knowledgeHref, memoryHref } from '#lib/core/routes/knowledge.ts';
import { myArtifactsHref } from '#lib/core/routes/library.ts';
import { programsHref } from '#lib/core/routes/programs.ts';
import { projectsHref } from '#lib/core/routes/projects.ts';
import { campaignsHref, checkpointsHref, revisionHref } from '#lib/core/routes/revision.ts';
import { sitesHref } from '#lib/core/routes/sites.ts';
import { threadHref, threadsHref } from '#lib/core/routes/threads.ts';

/** The lists that an error page leads back to. */
export const WAYS_BACK = {
  threads: { href: threadsHref(), labelKey: 'errorPage.back' },
  activity: { href: activityHref(), labelKey: 'errorPage.backToActivity' },
  patients: { href: patientsHref(), labelKey: 'errorPage.backToPatients' },
  artifacts: { href: myArtifactsHref(), labelKey: 'errorPage.backToArtifacts' },
  campaigns: { href: campaignsHref(), labelKey: 'errorPage.backToCampaigns' },
  checkpoints: { href: checkpointsHref(), labelKey: 'errorPage.backToCheckpoints' },
  revision: { href: revisionHref(), labelKey: 'errorPage.backToRevision' },
  programs: { href: programsHref(), labelKey: 'errorPage.backToPrograms' },
  memory: { href: memoryHref(), labelKey: 'errorPage.backToMemory' },
  projects: { href: projectsHref(), labelKey: 'errorPage.backToProjects' },
  sites: { href: sitesHref(), labelKey: 'errorPage.backToSites' },
  knowledge: { href: knowledgeHref(), labelKey: 'errorPage.backToKnowledge' },
} as const;

/** "thread" leads to the thread whose id the address of the failed page names. */
export type WayBack = keyof typeof WAYS_BACK | 'thread';

export function wayBackOf(way: WayBack | undefined, threadId: string | undefined) {
  if (way !== 'thread') return WAYS_BACK[way ?? 'threads'];
  return threadId === undefined
    ? WAYS_BACK.threads
    : ({ href: threadHref(threadId), labelKey: 'errorPage.backToThread' } as const);
}
