import { join } from 'node:path';
import { build } from 'vite';

const entry = join(import.meta.dirname, '../../players/entries/course.ts');

/** What stands before the player in a course: one classic script, since it says itself which player to start. */
export async function buildCourseScript(): Promise<string> {
  const built = await build({
    configFile: false,
    logLevel: 'warn',
    publicDir: false,
    build: { write: false, minify: true, lib: { entry, formats: ['iife'], name: 'course' } },
  });
  const [output] = [built].flat();
  if (!output || !('output' in output)) throw new Error('The script of courses was not built');
  return output.output[0].code;
}
