import * as v from 'valibot';

const optional = <Schema extends v.GenericSchema>(schema: Schema) =>
  v.fallback(v.optional(schema), undefined);

const count = optional(v.number());
const flag = optional(v.boolean());
const text = optional(v.string());
const texts = optional(v.array(v.string()));

/** What a finished tool reports of its work. A field of another type counts as missing. */
const toolFactsSchema = v.object({
  lines: count,
  /** The first and the last line. */
  range: optional(v.tuple([v.number(), v.number()])),
  unchanged: flag,
  pages: count,
  slides: count,
  sheets: count,
  matches: count,
  files: count,
  total: count,
  bytes: count,
  added: count,
  removed: count,
  background: flag,
  exitCode: count,
  /** The names of the tools that were found. */
  found: texts,
  domains: texts,
  where: text,
  /** In pixels. */
  width: count,
  fullPage: flag,
  name: text,
  /** Until when a deleted file can be brought back; an ISO date-time. */
  keptUntil: text,
  /** The file was not the agent's own work. */
  notOwn: flag,
  /** A model has let the call pass, in the person's place. */
  judged: flag,
  messageSummarised: flag,
  m365CopyUnfollowed: optional(v.object({ folder: text })),
  m365Refusal: optional(v.object({ code: v.string(), retryAfterSeconds: count })),
  /** What came of waiting for a task. */
  wait: optional(
    v.object({
      label: text,
      outcome: text,
      exitCode: count,
      port: count,
      url: text,
      until: text,
      newOutput: flag,
      /** The last lines of its output. */
      tail: text,
    }),
  ),
});

export type ToolFacts = v.InferOutput<typeof toolFactsSchema>;

export function toolFactsOf(value: unknown): ToolFacts | undefined {
  const { success, output } = v.safeParse(toolFactsSchema, value);
  return success ? output : undefined;
}

const COMMAND_TOOLS: ReadonlySet<string> = new Set(['bash', 'run_tests', 'shell', 'taskoutput']);

/** The tool runs commands, and its lines show them. */
export function isCommandTool(toolName: string): boolean {
  return COMMAND_TOOLS.has(toolName.toLowerCase());
}
