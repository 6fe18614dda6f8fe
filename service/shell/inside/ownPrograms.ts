import type { AskService } from '../../common/takeClosedTask.ts';
import type { OwnProgram } from '../hooks.ts';

/** Programs that the shell does not have, or has under another name. */
export function ownPrograms(ask: AskService): Record<string, OwnProgram> {
  return { pdftotext: pdfToText(ask), git };
}

/** Few commands need what it brings. */
const git: OwnProgram = async (args, place) => (await import('./git/git.ts')).git(args, place);

/** Reads whatever the library reads, not only PDF files. */
const pdfToText =
  (ask: AskService): OwnProgram =>
  async (args, { cwd, files }) => {
    const names = args.filter((arg, index) => arg === '-' || !isOption(arg, args[index - 1]));
    const [name, to = name?.replace(/(\.\w+)?$/, '.txt')] = names;
    if (name === undefined || to === undefined) {
      return { stderr: 'Usage: pdftotext FILE [TEXT-FILE]; "-" prints the text\n', exitCode: 99 };
    }
    const place = (path: string) => (path.startsWith('/') ? path : `${cwd}/${path}`);
    try {
      const text = String(await ask('text', await files.readFileBuffer(place(name))));
      if (to === '-') return { stdout: text, exitCode: 0 };
      await files.writeFile(place(to), text);
      return { exitCode: 0 };
    } catch (error) {
      const why = error instanceof Error ? error.message : String(error);
      return { stderr: `pdftotext: ${name}: ${why}\n`, exitCode: 1 };
    }
  };

/** These are followed by a value. */
const WITH_VALUE = /^-(?:f|l|r|x|y|W|H|enc|eol|opw|upw|fixed)$/;

function isOption(arg: string, before = ''): boolean {
  return arg.startsWith('-') || WITH_VALUE.test(before);
}
