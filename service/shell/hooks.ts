import type { Connection } from '../common/guardedRequest.ts';

/**
 * What others hand in to a command. Commands run in a process of their own that sees neither this computer nor its
 * network; whatever stands here is asked there and answered by the service.
 */
export interface CommandHooks {
  /**
   * Asked for each program in the moment when it starts, whatever started it: a loop, `xargs`, `sh -c` or `$f`. A
   * sentence refuses it, and the command reads that where the program would have spoken.
   */
  mayStart?(program: StartingProgram): string | undefined;
  /** Asked for each host before a request goes there, also after a redirect. A sentence refuses it. */
  mayReach?(host: string, program: RequestingProgram): string | undefined;
  /** Headers for a host that the command itself must not know, such as credentials. */
  headersFor?(host: string, program: RequestingProgram): Readonly<Record<string, string>>;
  /** What everybody may know and each program finds in its environment, such as the name under which `git` commits. */
  env?: Readonly<Record<string, string>>;
  /**
   * Values for the environment, such as secrets: those that a text names. The text is the line itself, with the scripts
   * of the conversation that it may start.
   */
  valuesNamedIn?(text: string): Readonly<Record<string, string>>;
  /** Everything that was printed goes through here before it is stored, or shown to anybody. */
  cleanPrinted?(text: string): string;
  /** Every changed file comes by here before it is stored. A sentence says why it may not be. */
  refuseFile?(file: ChangedFile): string | undefined;
  /** How hosts are reached; tests have their own. */
  connection?: Connection;
}

export interface StartingProgram {
  /** Such as "rm", without the folder in which it lies. */
  name: string;
  args: readonly string[];
}

export type RequestingProgram = 'curl' | 'git';

export interface ChangedFile {
  /** Within the conversation. */
  path: string;
  bytes: Uint8Array;
}

/** A request to the web; the service makes it. */
export interface WebRequest {
  program: RequestingProgram;
  url: string;
  method: string;
  headers: Readonly<Record<string, string>>;
  body?: Uint8Array | undefined;
}

/** The last answer, once all redirects were followed. */
export interface WebAnswer {
  url: string;
  status: number;
  statusText: string;
  headers: Readonly<Record<string, string>>;
  body: Uint8Array;
}

/** A program of our own, such as `git`. It runs in the process of the command, like those of the shell. */
export type OwnProgram = (args: readonly string[], given: ProgramPlace) => Promise<Printed>;

export interface ProgramPlace {
  /** The folder in which it was started. The files of the conversation stand in `HOME`. */
  cwd: string;
  env: ReadonlyMap<string, string>;
  stdin: Uint8Array;
  files: ShellFiles;
  /** Why a file may not be stored, for a program that packs what it gets. */
  refuseFile(file: ChangedFile): Promise<string | undefined>;
  /** Rejects with the reason, as a sentence, when the host is refused or out of reach. */
  request(asked: WebRequest): Promise<WebAnswer>;
}

export interface Printed {
  stdout?: string | Uint8Array;
  stderr?: string;
  exitCode: number;
}

/** The files as a command sees them. What is written there is stored when the command has ended. Paths are absolute. */
export interface ShellFiles {
  readFileBuffer(path: string): Promise<Uint8Array>;
  writeFile(path: string, content: string | Uint8Array): Promise<void>;
  exists(path: string): Promise<boolean>;
  stat(path: string): Promise<FileFacts>;
  lstat(path: string): Promise<FileFacts>;
  mkdir(path: string, options?: { recursive?: boolean }): Promise<void>;
  readdir(path: string): Promise<string[]>;
  rm(path: string, options?: { recursive?: boolean; force?: boolean }): Promise<void>;
  readlink(path: string): Promise<string>;
  symlink(target: string, path: string): Promise<void>;
  chmod(path: string, mode: number): Promise<void>;
}

export interface FileFacts {
  isFile: boolean;
  isDirectory: boolean;
  isSymbolicLink: boolean;
  mode: number;
  size: number;
  mtime: Date;
}
