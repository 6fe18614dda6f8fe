/** What the service tells the process of a command. */
export interface CommandTask {
  command: string;
  files: readonly GivenFile[];
  env: Readonly<Record<string, string>>;
  /** Somebody wants to be asked before a program starts. */
  isHeld: boolean;
  /** In milliseconds. */
  longest: number;
}

export interface GivenFile {
  /** Within the conversation. */
  path: string;
  size: number;
  /** Epoch milliseconds. */
  writtenAt: number;
}

/** What came of it. Texts are cut where nobody reads on. */
export interface CommandDone {
  stdout: string;
  stderr: string;
  exitCode: number;
  /** How many letters were printed in all. */
  printed: number;
  written: WrittenFile[];
  /** Paths of files that were given and are gone. */
  removed: string[];
}

/** Its new bytes, or the file whose content it has now. */
export type WrittenFile = { path: string } & ({ bytes: Uint8Array } | { from: string });
