import type { AreaChannels } from '#lib/bridge/channels/areaChannels.ts';
import type { AreaEvents } from '#lib/bridge/live/areaEvents.ts';
import type { AreaTexts } from '#lib/core/texts/dictionary.ts';
import type { OfferSource } from '#lib/loading/paletteSources.ts';
import type { ArtifactViews } from './artifactViews.ts';
import type { Follower, PageReading, StartReading } from './atStart.ts';
import type { AttachEntry } from './attachEntry.ts';
import type { ComposerCommand } from './composerCommand.ts';
import type { Connectable } from './connectable.ts';
import type { Dialogs } from './dialogs.ts';
import type { FileViewSlot } from './fileViews.ts';
import type { KindOfArtifact } from './kinds.ts';
import type { LibrarySource } from './librarySource.ts';
import type { MailView } from './mailView.ts';
import type { Making } from './making.ts';
import type { MenuEntry } from './menu.ts';
import type { GoalPlans } from './planGoal.ts';
import type { ProgramControls } from './programControls.ts';
import type { SettingsSection } from './settingsSection.ts';
import type { SlideView } from './slideView.ts';
import type { ThingKind } from './things.ts';
import type { Viewer } from './viewers.ts';

/**
 * What an area of the product hands in, in the `area.ts` of its folder. Every member is optional.
 * The page's start reads all of them, so nothing heavy stands here that not every page needs: it is
 * imported in a function, and whoever calls that does so with `fetchFrom`, which brings the texts along.
 */
export interface Area<Types extends AreaHands = AreaHands> {
  /** Everything that it says, but for the words in the main menu. */
  texts?: AreaTexts;
  /** How its pages reach the service and the host. */
  channels?: AreaChannels<ChannelsOf<Types>>;
  /** What the service tells of it while pages are open. */
  events?: AreaEvents;
  /** Its entries in the main menu, which follow each other as the areas do. */
  menu?: readonly MenuEntry[];
  /** Its sections in the settings, fetched with the first visit there. */
  settings?(): Promise<readonly SettingsSection[]>;
  /** Services where people have accounts that they can connect, fetched with the first visit to the settings. */
  connects?(): Promise<readonly Connectable[]>;
  /** What the command palette finds there. */
  palette?(): Promise<OfferSource>;
  /** What a message that begins with "/" can ask for. */
  commands?: readonly ComposerCommand[];
  /** What can be attached to a message beside files of the device. */
  attaches?: readonly AttachEntry[];
  /** What people can begin in their library, in the order of its menu, which fetches it. */
  makes?(): Promise<readonly Making[]>;
  /** Files that lie elsewhere and stand beside one's own in the library, fetched with the first visit there. */
  librarySources?(): Promise<readonly LibrarySource[]>;
  /** What opens over the pages to show something. */
  viewers?: readonly Viewer[];
  /** What its kinds of artefacts are. */
  kinds?: readonly KindOfArtifact[];
  /** What its artefacts are read and edited with, fetched with the first one that somebody opens. */
  opens?(): Promise<ArtifactViews>;
  /** What shows a file of a conversation that needs a program of its own. */
  fileViews?: readonly FileViewSlot[];
  /** What draws a slide that was laid out as objects, on cards and while an agent writes it. */
  slideView?(): Promise<{ default: SlideView }>;
  /** What shows the words of a received mail, which may come from anybody. */
  mailView?(): Promise<{ default: MailView }>;
  /** Asks for a plan for a goal of the person. */
  plansGoals?(): Promise<GoalPlans>;
  /** What goals show of the programme that they come from. */
  programControls?(): Promise<ProgramControls>;
  /** What opens over the pages to ask something. */
  dialogs?: Dialogs;
  /** What every page needs of it, read in one wave before the first one is drawn. */
  atStart?: StartReadings<Types>;
  /** The same, for what pages take from their data and no slot holds. */
  pageData?: PageReadings<Types>;
  /** Asks for what the page of an address shows, while its code is still on the way. It comes with the frame. */
  readsAhead?(): Promise<(url: URL) => void>;
  /** What goes on for as long as the page lives. */
  follows?: readonly Follower[];
  /** The kinds of things that it has, for everybody who links to one or opens one. */
  things?: ThingKinds<Types>;
}

/** What others have to know the types of, listed in `areas.ts`. */
export interface AreaHands {
  /** In French. */
  texts?: object;
  /** The rows, by the names of the channels. */
  channels?: object;
  events?: object;
  /** What the readings answer, by their names. */
  atStart?: object;
  pageData?: object;
  /** What lists show of a thing, by the name of its kind. */
  things?: object;
  /** What whoever fills these slots hands in. */
  stage?: object;
  panelView?: object;
  programControls?: object;
}

type ChannelsOf<Types extends AreaHands> = Types extends { channels: infer Rows extends object }
  ? Rows
  : object;

type StartReadings<Types extends AreaHands> = Types extends { atStart: infer Answers }
  ? { readonly [Name in keyof Answers]: StartReading<Answers[Name], unknown> }
  : Readonly<Record<string, StartReading>>;

type PageReadings<Types extends AreaHands> = Types extends { pageData: infer Answers }
  ? { readonly [Name in keyof Answers]: PageReading<Answers[Name]> }
  : Readonly<Record<string, PageReading>>;

type ThingKinds<Types extends AreaHands> = Types extends { things: infer Items }
  ? { readonly [Kind in keyof Items]: ThingKind<Items[Kind]> }
  : Readonly<Record<string, ThingKind>>;
