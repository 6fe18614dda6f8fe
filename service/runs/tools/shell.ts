import * as v from 'valibot';
import { tool } from '../../area/tool.ts';
import { readText } from '../../threads/threadFiles.ts';

/** A very small shell: it counts the lines, words and bytes of a file. */
export const bash = tool({
  does: 'Runs a command.',
  played: true,
  args: v.object({ command: v.string() }),
  act({ service, run }, { command }) {
    const [name = '', path = ''] = command.split(/\s+/);
    if (name !== 'wc') {
      return { ok: true, output: `bash: ${name}: command not found`, facts: { exitCode: 127 } };
    }
    const text = readText(service, run, path);
    if (text === undefined) {
      return { ok: true, output: `wc: ${path}: No such file`, facts: { exitCode: 1 } };
    }
    const lines = text.split('\n').length - 1;
    const words = text.match(/\S+/g)?.length ?? 0;
    const output = `${lines} ${words} ${Buffer.byteLength(text)} ${path}`;
    return { ok: true, output, facts: { exitCode: 0 } };
  },
});
