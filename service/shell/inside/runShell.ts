/*
 * Builds a just-bash shell over the files of a conversation, runs one command in it, and gives
 * back what was printed together with the changes to the files. File contents, web requests,
 * refusals and permission to start a program all go out through `ask` and come back as its
 * answers. Three steps depend on their order: the shell must exist before its list of programs can
 * be read, `node` must be in that list before the programs are held, and the changes are collected
 * once the command has ended.
 */
import { Bash, defineCommand, latin1FromBytes, type Command, type ExecResult } from 'just-bash';
import type { AskService } from '../../common/takeClosedTask.ts';
import type {
  ChangedFile,
  OwnProgram,
  Printed,
  ProgramPlace,
  WebAnswer,
  WebRequest,
} from '../hooks.ts';
import { ConversationFiles, HOME, type ReadFiles } from './conversationFiles.ts';
import { ownPrograms } from './ownPrograms.ts';
import type { CommandDone, CommandTask } from './task.ts';

/** Nobody reads more of what a command prints. */
const MOST_LETTERS = 1_000_000;
const MEGABYTE = 1024 * 1024;
/** What ends a command is its time, or the memory. */
const ENDLESS = 1_000_000_000;

/** Runs a command over files of which each is asked for when somebody reads it. */
export async function runShell(task: CommandTask, ask: AskService): Promise<CommandDone> {
  const files = new ConversationFiles(
    task.files,
    (paths) => ask('read', paths) as ReturnType<ReadFiles>,
  );
  const service = {
    request: async (asked: WebRequest) => (await ask('request', asked)) as WebAnswer,
    refuseFile: async (file: ChangedFile) => (await ask('refuseFile', file)) as string | undefined,
  };
  // The service ends what takes too long, and stores nothing of it: here it would come half to its end.
  const later = 2 * task.longest;
  const shell = new Bash({
    fs: files,
    cwd: HOME,
    env: { HOME, USER: 'user', LANG: 'C.UTF-8', ...task.env },
    python: true,
    javascript: true,
    customCommands: Object.entries(ownPrograms(ask)).map(([name, act]) =>
      commandOf(name, act, service),
    ),
    async fetch(url, { method = 'GET', headers = {}, body } = {}) {
      // The service takes a body as bytes and its schema refuses a string, so text is encoded
      // here.
      const sent = typeof body === 'string' ? new TextEncoder().encode(body) : body;
      const given = Object.fromEntries(new Headers(headers));
      // Requests that come through this function carry the name `curl`, whichever program made
      // them. The service hands that name to `mayReach` and `headersFor`.
      const answer = await service.request({
        program: 'curl',
        url,
        method,
        headers: given,
        body: sent,
      });
      return { ...answer, headers: { ...answer.headers } };
    },
    executionLimits: {
      maxExecutionTimeMs: later,
      maxPythonTimeoutMs: later,
      maxJsTimeoutMs: later,
      maxSqliteTimeoutMs: later,
      maxCommandCount: ENDLESS,
      maxLoopIterations: ENDLESS,
      maxAwkIterations: ENDLESS,
      maxSedIterations: ENDLESS,
      maxJqIterations: ENDLESS,
      maxWorkUnits: ENDLESS,
      maxOutputSize: 64 * MEGABYTE,
      maxStringLength: 128 * MEGABYTE,
    },
  });
  const programs = programsOf(shell);
  // This comes before the holding, so that a start of `node` is asked about under that name. The
  // other way round, `node` would call the held `js-exec`, and the question would name `js-exec`.
  nameNode(programs);
  if (task.isHeld) holdPrograms(programs, ask);
  const { stdout, stderr, exitCode } = await shell.exec(task.command);
  // `printed` is the length before the cut: of 1,200,000 letters `stdout` keeps 1,000,000 and
  // `printed` says 1200000, so the service can tell that some are missing.
  return {
    stdout: stdout.slice(0, MOST_LETTERS),
    stderr: stderr.slice(0, MOST_LETTERS),
    exitCode,
    printed: stdout.length,
    ...(await files.changes()),
  };
}

/** What starts, whoever starts it: the list that the shell itself looks into. */
function programsOf(shell: Bash): Map<string, Command> {
  // Taken by its name at run time, past the type checker. If the library keeps no Map there, the
  // command fails at once instead of running with programs that nobody asks about.
  const programs: unknown = Reflect.get(shell, 'commands');
  if (!(programs instanceof Map)) throw new Error('The shell has no list of its programs');
  return programs;
}

/** Models know JavaScript by the name of another program. */
function nameNode(programs: Map<string, Command>): void {
  const program = programs.get('js-exec');
  if (!program) return;
  // `node -e "1"` becomes `js-exec -c "1"`; other arguments pass as they are.
  const argOf = (arg: string) => (/^(?:-e|--eval)$/.test(arg) ? '-c' : arg);
  const execute: Command['execute'] = (args, context) => program.execute(args.map(argOf), context);
  programs.set('node', { ...program, name: 'node', execute });
}

function holdPrograms(programs: Map<string, Command>, ask: AskService): void {
  for (const [name, program] of programs) {
    const execute: Command['execute'] = async (args, context) => {
      // A string is the reason for a refusal; any other answer, such as undefined, lets the
      // program start. 126 is the code with which shells say that a program was found but could
      // not be run.
      const why = await ask('mayStart', { name, args });
      return typeof why === 'string'
        ? { stdout: '', stderr: `${name}: ${why}\n`, exitCode: 126 }
        : await program.execute(args, context);
    };
    // Setting a key that is already in the Map adds no entry, so the loop around it still ends.
    programs.set(name, { ...program, execute });
  }
}

function commandOf(
  name: string,
  act: OwnProgram,
  service: Pick<ProgramPlace, 'request' | 'refuseFile'>,
) {
  return defineCommand(name, async (args, { cwd, env, stdin, fs: files }) => {
    // In the Latin-1 text each letter stands for one byte, so the Buffer holds the bytes as they
    // were piped in, even if they are no valid UTF-8.
    const given = {
      cwd,
      env,
      stdin: Buffer.from(latin1FromBytes(stdin), 'latin1'),
      files,
      ...service,
    };
    return resultOf(await act(args, given));
  });
}

/**
 * Bytes become a text with one letter for each byte, 0xFF for example `ÿ`, and the kind `bytes`
 * marks them as such. Without the mark they could not be told from ordinary text.
 */
function resultOf({ stdout = '', stderr = '', exitCode }: Printed): ExecResult {
  return typeof stdout === 'string'
    ? { stdout, stderr, exitCode, stdoutKind: 'text' }
    : { stdout: Buffer.from(stdout).toString('latin1'), stderr, exitCode, stdoutKind: 'bytes' };
}
