import * as v from 'valibot';
import { tool, type CallingRun, type ToolResult } from '../../area/tool.ts';
import type { Service } from '../../common/service.ts';
import { readText } from '../../threads/threadFiles.ts';
import type { Tasks } from '../tasks.ts';

/** A very small shell: it counts the lines, words and bytes of a file, and it waits. */
export function shellTool(tasks: Tasks) {
  return tool({
    does: 'Runs a command.',
    played: true,
    args: v.object({ command: v.string() }),
    act({ service, run }, { command }) {
      const [name = '', ...given] = command.trim().split(/\s+/);
      // As in any shell, "&" at the end lets a command go on by itself.
      const [first = '', behind] = given;
      if (name === 'wc') return count(service, run, first);
      if (name !== 'sleep') return ended(`bash: ${name}: command not found`, 127);
      const seconds = Number(first);
      if (!(seconds >= 0 && seconds <= LONGEST_SLEEP)) {
        return ended(`sleep: invalid time interval '${first}'`, 1);
      }
      if (behind !== '&') return ended('sleep: only in the background, as in "sleep 60 &"', 1);
      return {
        ...ended(`${command.trim()} goes on in the background.`, 0),
        store() {
          tasks.begin(run, command.trim(), seconds * 1000);
          return [];
        },
      };
    },
  });
}

const LONGEST_SLEEP = 24 * 60 * 60;

function count(service: Service, run: CallingRun, path: string): ToolResult {
  const text = readText(service, run, path);
  if (text === undefined) return ended(`wc: ${path}: No such file`, 1);
  const lines = text.split('\n').length - 1;
  const words = text.match(/\S+/g)?.length ?? 0;
  return ended(`${lines} ${words} ${Buffer.byteLength(text)} ${path}`, 0);
}

function ended(output: string, exitCode: number): ToolResult {
  return { ok: true, output, facts: { exitCode } };
}
