import type { FileKind } from '@dovrane/ui/files/fileKindOf.ts';
import type { HUE_COLOUR } from '@dovrane/ui/glyphs/hues.ts';
import type { AreaTexts, PlainTextKey } from '#lib/core/texts/dictionary.ts';
import type { ArtifactViews } from './artifactViews.ts';
import type { GoalPlans } from './planGoal.ts';
import type { MailView } from './mailView.ts';
import type { ProgramControls } from './programControls.ts';
import type { SlideView } from './slideView.ts';

/** What a kind of artefact is, for everybody who lists one. What opens it is fetched: see `artifactViews.ts`. */
export interface KindOfArtifact {
  /** As records name it: "dvp". */
  kind: string;
  /** May stand in the texts of its area: whoever shows names of kinds fetches them with `bringKindNames`. */
  labelKey: PlainTextKey;
  glyph: FileKind;
  hue: keyof typeof HUE_COLOUR;
  /** It may be any file, and looks like the one that it is. */
  isAnyFile?: true;
  /** People can go back to older versions. */
  isVersioned?: true;
  /** It keeps a picture of itself for lists. */
  hasCover?: true;
  /** What is said about it stands in its view alone. */
  hasOwnComments?: true;
  /** Lists can be narrowed to it. Without a place, it is offered after all others. */
  filter?: { labelKey: PlainTextKey; place?: number };
  /** What decides which acts it comes with, such as "media"; left out for "other". */
  category?: string;
  /** Formats that it could be turned into. */
  convertsTo?: readonly Conversion[];
  /** As what it can be taken along, in the order of menus. */
  exports?: readonly ExportFormat[];
  exportGroup?: 'documents' | 'decks';
  /** What “Download” alone means. */
  download?: 'file' | 'pptx' | 'web_package' | 'page';
}

/** What an artefact can be taken along as. */
export type ExportFormat =
  'pptx' | 'scorm2004' | 'scorm12' | 'cmi5' | 'html_standalone' | 'html_single_file' | 'dvo';

interface Conversion {
  labelKey: PlainTextKey;
  /** Where only some of its files can be turned into that; left out for that of the kind. */
  category?: string;
  /** Of files that are this already. */
  endings: readonly string[];
}

type Kinds = readonly KindOfArtifact[];

interface WithKinds {
  texts?: AreaTexts;
  kinds?: Kinds;
  opens?: () => Promise<ArtifactViews>;
  slideView?: () => Promise<{ default: SlideView }>;
  mailView?: () => Promise<{ default: MailView }>;
  plansGoals?: () => Promise<GoalPlans>;
  programControls?: () => Promise<ProgramControls>;
}

let areas: readonly WithKinds[] = [];
const readers: ((kinds: Kinds) => void)[] = [];

/** The start of the page or of a test hands on what the areas hand in. */
export function joinKinds(all: readonly WithKinds[]): void {
  areas = all;
  for (const read of readers) read(artifactKinds());
}

/** For tables that are made of what the areas hand in: modules may begin before that has come. */
export function readKinds(read: (kinds: Kinds) => void): void {
  readers.push(read);
  read(artifactKinds());
}

/** In the order of the areas. */
export const artifactKinds = (): Kinds => areas.flatMap(({ kinds = [] }) => kinds);
export const areasWithKinds = () => areas;
