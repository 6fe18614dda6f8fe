/** What an event says of a failure. */
export interface RunFailure {
  /** A run cause: see `isRunCause`. */
  runErrorKind?: string;
  /** The tool that was at work when the run died. */
  actingTool?: string;
  exceptionType?: string;
  artifactReason?: string;
}

/** A failure as the person reads it. */
export interface RunErrorLine {
  text: string;
  /** The run can be started again. */
  action?: 'relaunch';
  /** The raw cause, when there is no text for it. */
  detail?: string;
}
