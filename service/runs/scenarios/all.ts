import type { Scenario } from '../../area/scenario.ts';
import { notInFiles } from '../../knowledge/examples.ts';
import { attachedFiles } from './attachedFiles.ts';
import { clarify } from './clarify.ts';
import { explain } from './explain.ts';
import { greeting } from './greeting.ts';
import { lesson } from './lesson.ts';
import { letter } from './letter.ts';
import { noModel } from './noModel.ts';
import { questions } from './questions/all.ts';
import { artifacts } from './rare/artifacts.ts';
import { mendsWord, sumsTable } from './rare/commands.ts';
import { delegation } from './rare/delegation.ts';
import { failures } from './rare/failures.ts';
import { long } from './rare/long.ts';
import { media } from './rare/media.ts';
import { memory, memoryOff } from './rare/memory.ts';
import { planning } from './rare/planning.ts';
import { stops } from './rare/stops.ts';
import { toolCards } from './rare/toolCards.ts';
import { trouble } from './rare/trouble.ts';
import { unfinished } from './rare/unfinished.ts';
import { webReading } from './rare/webReading.ts';
import { workspace } from './rare/workspace.ts';
import { writtenFiles } from './rare/writtenFiles.ts';
import { readPage } from './readPage.ts';
import { research } from './research.ts';
import { researchLearning } from './researchLearning.ts';
import { thanks } from './thanks.ts';
import { tidyFiles } from './tidyFiles.ts';
import { webPage } from './webPage.ts';

/** The last one suits every request. */
const everyday: readonly Scenario[] = [
  attachedFiles,
  readPage,
  tidyFiles,
  webPage,
  letter,
  lesson,
  researchLearning,
  research,
  greeting,
  thanks,
  explain,
  clarify,
  notInFiles,
  noModel,
];

/** Each shows what runs rarely tell, and is only played by its name. */
const rare: readonly Scenario[] = [
  long,
  toolCards,
  sumsTable,
  mendsWord,
  webReading,
  planning,
  delegation,
  artifacts,
  media,
  memory,
  memoryOff,
  workspace,
  writtenFiles,
  trouble,
  unfinished,
  ...stops,
  ...failures,
];

export const scenarios: readonly Scenario[] = [...everyday, ...questions, ...rare];
