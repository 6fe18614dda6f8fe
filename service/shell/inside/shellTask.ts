import { takeClosedTask } from '../../common/takeClosedTask.ts';
import { runShell } from './runShell.ts';
import type { CommandTask } from './task.ts';

takeClosedTask((task: CommandTask, ask) => runShell(task, ask));

/** The libraries are loaded, and ready, before the first command comes. */
await runShell(
  { command: 'true', files: [], env: {}, isHeld: false, longest: 10_000 },
  async () => {},
);
