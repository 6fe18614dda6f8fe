/**
 * A page load declares the keys of what it shows, and reloading a key runs it again. Every key
 * begins with "app:", so that all of them can be reloaded together.
 */
export type LoadKey = `app:${string}`;

// The shell
export const DEP_I18N: LoadKey = 'app:i18n';
export const DEP_START: LoadKey = 'app:start';
export const DEP_VERTICALS: LoadKey = 'app:verticals';

// Threads, their side panels and runs
export const DEP_THREAD_LISTS: LoadKey = 'app:threads';
export const DEP_RUNS_RUNNING: LoadKey = 'app:runs:running';
/** The tasks, files and artefacts of a thread. */
export const depThreadDetails = (threadId: string): LoadKey => `app:thread:${threadId}:details`;
export const depThreadSites = (threadId: string): LoadKey => `app:thread:${threadId}:sites`;
export const depThreadReminders = (threadId: string): LoadKey => `app:thread:${threadId}:reminders`;
export const depThreadAgents = (threadId: string): LoadKey => `app:thread:${threadId}:agents`;
export const depThreadFile = (threadId: string, path: string): LoadKey =>
  `app:thread:${threadId}:file:${path}`;
export const depRunEvents = (runId: string): LoadKey => `app:run-events:${runId}`;
export const depAgentSteps = (jobId: string): LoadKey => `app:agent-steps:${jobId}`;
export const depLive = (liveId: string): LoadKey => `app:live:${liveId}`;
/** A streamed 3D session beside a thread, and the panel before there is one. */
export const depUnreal = (sessionId: string): LoadKey => `app:unreal:${sessionId}`;
export const DEP_UNREAL_LICENCE: LoadKey = 'app:unreal:licence';

// Projects, knowledge and memory
export const DEP_PROJECTS: LoadKey = 'app:projects';
export const depProject = (projectId: string): LoadKey => `app:project:${projectId}`;
export const depProjectFiles = (projectId: string): LoadKey => `app:project:${projectId}:files`;
export const DEP_KNOWLEDGE: LoadKey = 'app:knowledge';
export const DEP_MEMORY: LoadKey = 'app:memory';
export const DEP_MEMORY_SETTINGS: LoadKey = 'app:memory-settings';

// Library
export const DEP_LIBRARY: LoadKey = 'app:library';
export const DEP_SHARED_UNSEEN: LoadKey = 'app:library:shared-unseen';
export const DEP_SHARED_WITH_ME: LoadKey = 'app:library:shared-with-me';
export const depSharedLink = (code: string): LoadKey => `app:share:${code}`;
export const DEP_M365_FILES: LoadKey = 'app:m365:files';
export const depArtifact = (artifactId: string): LoadKey => `app:artifact:${artifactId}`;

// Revision, campaigns and programmes
export const DEP_REVISION: LoadKey = 'app:revision';
export const DEP_RETENTION: LoadKey = 'app:retention';
export const DEP_CHECKPOINTS: LoadKey = 'app:checkpoints';
export const DEP_CAMPAIGNS: LoadKey = 'app:campaigns';
export const DEP_PROGRAMS: LoadKey = 'app:programs';
export const depDeck = (deckId: string): LoadKey => `app:deck:${deckId}`;
export const depCampaign = (campaignId: string): LoadKey => `app:campaign:${campaignId}`;
export const depProgramSession = (sessionId: string): LoadKey => `app:program-session:${sessionId}`;
export const depFollow = (shareId: string): LoadKey => `app:program-follow:${shareId}`;

// Goals and the day
export const DEP_TODAY: LoadKey = 'app:today';
export const DEP_GOALS: LoadKey = 'app:goals';

// Agenda and activity
export const DEP_AGENDA_OUTLOOK: LoadKey = 'app:agenda:outlook';
export const DEP_AGENDA_SUBSCRIPTION: LoadKey = 'app:agenda:subscription';
export const DEP_SCHEDULER: LoadKey = 'app:scheduler';
export const DEP_ACTIVITY: LoadKey = 'app:activity';
export const depActivityTier = (tier: string): LoadKey => `app:activity:${tier}`;
export const DEP_APPROVALS: LoadKey = 'app:approvals';
export const DEP_MAILBOXES: LoadKey = 'app:mailboxes';
export const DEP_CONTACTS: LoadKey = 'app:contacts';
export const depImpact = (impactId: string): LoadKey => `app:impact:${impactId}`;

// Sites
export const DEP_SITES: LoadKey = 'app:sites';
export const depSite = (siteId: string): LoadKey => `app:site:${siteId}`;
export const depSitePlay = (siteId: string): LoadKey => `app:site:${siteId}:play`;
export const depSiteAnalytics = (siteId: string): LoadKey => `app:site:${siteId}:analytics`;
export const depSiteData = (siteId: string): LoadKey => `app:site:${siteId}:data`;
export const depSiteHosts = (siteId: string): LoadKey => `app:site:${siteId}:hosts`;

// Settings and team
export const DEP_SETTINGS: LoadKey = 'app:settings';
export const DEP_NOTIFICATION_PREFS: LoadKey = 'app:notification-prefs';
export const DEP_AGENT_SETTINGS: LoadKey = 'app:agent-settings';
export const DEP_SECRETS: LoadKey = 'app:secrets';
export const DEP_PERMISSION_RULES: LoadKey = 'app:permission-rules';
export const DEP_CONNECTIONS: LoadKey = 'app:connections';
export const DEP_PUSH_DEVICES: LoadKey = 'app:push-devices';
export const DEP_GROUPS: LoadKey = 'app:groups';
export const DEP_TEAM: LoadKey = 'app:team';
