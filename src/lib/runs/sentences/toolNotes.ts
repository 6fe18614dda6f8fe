import { isRecord, isText, recordIn } from '#lib/bridge/runEvents/payload.ts';
import type { ToolFacts } from '#lib/bridge/runEvents/toolFacts.ts';
import { FACT_FORMATTERS } from './factFormatters.ts';
import { factTextIn, joined, type FactText } from './factText.ts';
import { filledLines } from './filledLines.ts';
import { shortened } from './shortened.ts';
import { toolWordOf, type ToolWord } from './toolWords.ts';

type FactName = keyof typeof FACT_FORMATTERS;

/** Which facts say something about what the tools did; the others would only repeat their verb. */
const NOTES: Readonly<Partial<Record<ToolWord, readonly FactName[]>>> = {
  findTools: ['found'],
  readDeck: ['document'],
  runCommand: ['exit'],
  runTests: ['exit'],
  listFolder: ['entry'],
  findFiles: ['listed'],
  searchText: ['matches'],
  searchSites: ['results'],
  searchKnowledge: ['results'],
  searchStudies: ['results'],
  searchMemory: ['memories'],
  readFile: ['unchanged', 'document', 'lines'],
  inspectFile: ['entry'],
  readGuide: ['lines'],
  readDocument: ['document', 'lines'],
  viewPages: ['document'],
  readThread: ['entry'],
  listThreads: ['entry'],
  readActivity: ['entry'],
  readCards: ['entry'],
  fetchFile: ['entry'],
  writeFile: ['written'],
  appendFile: ['written'],
  editFile: ['edited'],
  saveDeck: ['document'],
  deliver: ['name'],
  makePdf: ['document'],
  makeSheet: ['document'],
  cleanTable: ['written'],
  uploadFile: ['entry'],
  updateFile: ['entry'],
  readPage: ['domains'],
  download: ['name', 'entry'],
  searchImages: ['results'],
  searchVideos: ['results'],
  searchWeb: ['results'],
  makeImage: ['name'],
  listSchedules: ['entry'],
};

const OF_OTHER_TOOLS: readonly FactName[] = ['capture', 'name'];
/** What Microsoft 365 says comes before anything else. */
const OF_ALL_TOOLS: readonly FactName[] = ['m365Refusal', 'm365CopyUnfollowed'];

/** What came of a finished call, beside its verb. */
export function factsNoteOf(toolName: string, facts: ToolFacts): FactText | undefined {
  const word = toolWordOf(toolName);
  const own = word ? NOTES[word] : /^memory_/i.test(toolName) ? MEMORIES : OF_OTHER_TOOLS;
  const names = [...OF_ALL_TOOLS, ...(own ?? []), 'judged' as const];
  return joined(names.map((name) => FACT_FORMATTERS[name](facts)));
}

const MEMORIES: readonly FactName[] = ['memories'];

/** The same as a text; empty when the facts say nothing. */
export function toolFactsNote(
  toolName: string,
  facts: ToolFacts | undefined,
  locale: string,
): string {
  const note = facts && factsNoteOf(toolName, facts);
  return note ? factTextIn(locale, note) : '';
}

/** Why a call failed, in a line: programs may tell it in many, and services in JSON. */
export function toolErrorNote(errorMessage: string | undefined): string | undefined {
  const told = errorMessage?.trimStart().startsWith('{') ? wordsOf(errorMessage) : errorMessage;
  const lines = filledLines(told ?? '');
  // The end of a Python traceback says what its beginning only leads to.
  const line = lines[0]?.startsWith('Traceback ') ? lines.at(-1) : lines[0];
  const text = line?.replace(/^(?:Uncaught )?Error: /, '');
  return text && shortened(text, LONGEST_NOTE);
}

const LONGEST_NOTE = 200;

/** Where the JSON of services says in words what went wrong; undefined when it only has codes. */
function wordsOf(json: string): string | undefined {
  const told = recordIn(json);
  if (!told) return json;
  const { message, detail, error } = told;
  const inner = isRecord(error) ? error['message'] : undefined;
  return [message, detail, inner, error].find(isText);
}
