const COMMAND_TOOLS: ReadonlySet<string> = new Set(['bash', 'run_tests', 'shell', 'taskoutput']);

/** The tool runs commands, and its lines show them. */
export function isCommandTool(toolName: string): boolean {
  return COMMAND_TOOLS.has(toolName.toLowerCase());
}
