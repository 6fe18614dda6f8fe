import type { ProgramBadge } from '@dovrane/engines/goals/records.ts';
import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { Hono } from 'hono';
import type { LiveEventType } from '#lib/bridge/live/liveEvents.ts';
import type { Idea } from '#lib/ideas/channels.ts';
import type { NotificationTopic } from '#lib/bridge/notices/notificationsContract.ts';
import type { Artifact } from '../artifacts/artifacts.ts';
import type { Account } from '../common/accounts.ts';
import type { Migrations } from '../common/database.ts';
import type { AnsweredChannel } from '../common/endpoints.ts';
import type { Env, Service } from '../common/service.ts';
import type { OnTime } from '../common/timetable.ts';
import type { ConnectedMailbox } from '../mail/mailboxes.ts';
import type { MailServer } from '../mail/mailServer.ts';
import type { AgentCall, CalledAgent } from './agentCall.ts';
import type { ArtifactExport } from './artifactExport.ts';
import type { FiledItem } from './filedItem.ts';
import type { FileChange, FollowedRun } from './followed.ts';
import type { GoesWith } from './goesWith.ts';
import type { JudgedCall, Judgement } from './judgesCall.ts';
import type { KindOfArtifact } from './kindOfArtifact.ts';
import type { NoticeMail } from './noticeMail.ts';
import type { ProposedRequest } from './proposedRequest.ts';
import type { ReadsAloud } from './readAloud.ts';
import type { RoomFormat } from './roomFormat.ts';
import type { Request, Scenario, Words } from './scenario.ts';
import type { Workspace } from '../threads/threadFiles.ts';
import type { Skill } from './skill.ts';
import type { CallingRun, Tool } from './tool.ts';
import type { OwnToolGroup, ToolGroup } from './toolGroup.ts';

/** An area of the service: the `area.ts` of its folder says what it stores and hands in. */
export interface Area extends HandedIn {
  migrations?: readonly Migrations[];
  /**
   * Called once at start, with the database ready: begins what goes on in the background, and hands in
   * what needs it. What other areas hand in is complete once all are open.
   */
  open?(service: Service): HandedIn;
}

/** Every member is optional. Whoever reads one finds it, of all areas, in `service.handedIn`. */
export interface HandedIn {
  /** Made by `answerChannels`. */
  channels?: readonly AnsweredChannel[];
  /**
   * Addresses that are no plain channel: streams, sockets, pages. Under /v1 the session was checked
   * before, and `c.get('account')` says whose it is; sockets use `upgradeWebSocket`.
   */
  routes?(app: Hono<Env>, service: Service): void;
  /** Like `routes`, for whoever has no account. */
  publicRoutes?(app: Hono<Env>, service: Service): void;
  /** The live events that it notes. Pages ask now and then for what nobody tells them. */
  tells?: readonly LiveEventType[];
  /** What agents can do with its things; `areas.ts` lists their names for the types of examples. */
  tools?: Readonly<Record<string, Tool>>;
  /** How a model finds these tools, but for the few that it is always told of. */
  toolGroup?: ToolGroup;
  /** The tools of others that a person has connected; what these say of themselves is no word of the person's. */
  ownTools?(accountId: string): readonly OwnToolGroup[];
  /** What agents know how to go about, and a person can switch off. */
  skills?: readonly Skill[];
  /**
   * How agents go about requests. The first one that suits a request is played, and those named like an example of a planned task do
   * that one.
   */
  examples?: readonly Scenario[];
  /** What a person can ask for right away, before all that every agent can do; `off` are the skills switched off. */
  proposes?(service: Service, accountId: string, off: ReadonlySet<string>): ProposedRequest[];
  /** Small next steps for a person, the best of each kind first. Pages show one of a kind. */
  ideas?(service: Service, accountId: string): readonly Idea[];
  /** How much of a request it finds among what a conversation's agent may read, from 0 to 1. */
  finds?(service: Service, place: Workspace, request: Request): number | undefined;
  /** What its kinds of artefacts are, and its formats of documents. */
  kinds?: readonly KindOfArtifact[];
  /**
   * What a new document holds before anybody has written in it, by the ending of its file; other things by their kind. Of some,
   * people choose the template.
   */
  begins?: Readonly<Record<string, (locale: Locale, template?: string) => Begun | Promise<Begun>>>;
  /** Files that are made of its artefacts when somebody asks for them. */
  exports?: readonly ArtifactExport[];
  /** What is written together there, by the kind of artefact. */
  rooms?: Readonly<Record<string, RoomFormat>>;
  /** Puts an agent to work; undefined when none can be called. */
  callAgent?(call: AgentCall): CalledAgent | undefined;
  /** Asked in the person's place, where they want that, before they are; once `stopped` fires nobody waits any more. */
  judgesCall?(service: Service, call: JudgedCall, stopped: AbortSignal): Promise<Judgement>;
  /** Its voice, for whoever makes something to listen to. */
  readsAloud?: ReadsAloud;
  /** What it has to say when it notifies a person, by topic. */
  notices?: Readonly<Partial<Record<NotificationTopic, Words>>>;
  /** Its mailboxes, for notices that are to come by mail. */
  noticeMail?: NoticeMail;
  /** The digests of the contents that its records name: the start removes all others. */
  keeps?(service: Service): Iterable<string>;
  /** What it removes along with something of another area. */
  goesWith?: GoesWith;
  /** Reaches the mailbox of an account that the person has connected there. */
  reachesMailbox?(accountId: string, email: string): MailServer;
  /** Keeps such a mailbox from the first time on, and reads it anew each time. */
  followsMailbox?(accountId: string, mailbox: ConnectedMailbox): void;
  /** Follows the files of conversations, in the transaction that changes one. */
  onFile?(service: Service, change: FileChange): void;
  /** Follows the files of artefacts, in the transaction that changes some. */
  onArtifact?(service: Service, artifact: Artifact): void;
  /** Stores what people are writing in an artefact at this moment, before something else takes its place. */
  storeWriting?(service: Service, artifactId: string): void;
  /** Follows runs, in the transaction that changes one. */
  onRun?(service: Service, run: FollowedRun): void;
  /** What the report of a planned run is, when its agent has worked on things of the area. */
  reportsAs?(service: Service, run: CallingRun): Pick<FiledItem, 'kind' | 'payload'> | undefined;
  /** Keeps what a notice leaves for a person, whether or not they wish to be told. */
  onNotice?(service: Service, accountId: string, item: FiledItem): void;
  /** Follows what a person changes in a goal or logs for it, in the transaction that does so. */
  onGoal?(service: Service, accountId: string, goalId: string): void;
  /** The programme that a goal of the person comes from, by the goal's id. */
  programsOfGoals?(service: Service, accountId: string): ReadonlyMap<string, ProgramBadge>;
  /** What it does when the time has come that it wrote into the timetable, by kind. */
  onTime?: Readonly<Record<string, OnTime>>;
  /** The decks of cards that a track of a goal is learnt with; undefined when it knows no such track. */
  decksOfTrack?(
    service: Service,
    accountId: string,
    trackId: string,
  ): readonly string[] | undefined;
  /** Counts its things by the id of their project, for the member that tells pages how many there are. */
  projectCounts?: Readonly<Partial<Record<'threadCount' | 'artifactCount', CountByProject>>>;
  /** Whether something still goes on with a group of people, which then stays. */
  usesGroup?(service: Service, groupId: string): boolean;
  /** Somebody is no longer among those of a group who are taught, in the transaction that changes it. */
  leavesGroup?(service: Service, groupId: string, accountId: string): void;
  /** Whether others still revise a deck of cards, and in which campaign, if it is one; such a deck stays. */
  deckInUse?(service: Service, deckId: string): { campaignId: string | null } | undefined;
  /** Whether somebody may read an artefact for as long as they take part in something. */
  readsArtifact?(
    service: Service,
    accountId: string,
    artifact: Pick<Artifact, 'id' | 'ownerId'>,
  ): boolean;
  /** Puts something into a new account, in the transaction that makes it. */
  welcome?(service: Service, account: Account): void;
  /** Ends what `open` began. Requests have ended; the database is still open. */
  stop?(): void | Promise<void>;
}

/** The bytes of its file, or several by their paths, with the main one first. */
type Begun = Uint8Array | ReadonlyMap<string, Uint8Array>;

type CountByProject = (service: Service, accountId: string) => ReadonlyMap<string, number>;
