import { join } from 'node:path';
import { build } from 'vite';

const entries = join(import.meta.dirname, '../../players/entries');

/** What stands before the player in a course: one classic script, since it says itself which player to start. */
export async function buildCourseScript(name: 'scorm' | 'cmi5'): Promise<string> {
  const entry = join(entries, `${name}.ts`);
  const built = await build({
    configFile: false,
    logLevel: 'warn',
    publicDir: false,
    build: { write: false, minify: true, lib: { entry, formats: ['iife'], name } },
  });
  const [output] = [built].flat();
  if (!output || !('output' in output)) throw new Error(`The script ${name} was not built`);
  return output.output[0].code;
}
