import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { toJsonSchema } from '@valibot/to-json-schema';
import * as v from 'valibot';
import type { RunEventType } from '#lib/bridge/runs/runEventTypes.ts';
import type { Service } from '../common/service.ts';

/** A call under way. */
export interface ToolCall {
  service: Service;
  run: CallingRun;
  stepId: string;
}

export interface ActingCall extends ToolCall {
  /** Fires when the run is stopped: what takes time then ends early. */
  stopped: AbortSignal;
  /**
   * Stores a part of the work while the rest takes its time, and tells of it; false once the run has ended. For tools
   * whose `act` has waited for something before.
   */
  keep(store: () => readonly ToldEvent[]): boolean;
}

/** The run whose agent makes the call. It works on the files of its thread. */
export interface CallingRun {
  id: string;
  accountId: string;
  threadId: string;
  /** The language of the person. */
  locale: Locale;
  /** Its agent has read what pages, files or other people say. */
  untrusted: boolean;
}

/** An event that a tool tells beside its outcome. */
export interface ToldEvent {
  type: RunEventType;
  payload: Record<string, unknown>;
}

/** An artefact, or a file that becomes one. */
export interface Made {
  artifactId: string;
  /** Such as "document". */
  kind: string;
  title: string;
}

interface Told {
  /** What the agent gets to read. */
  output: string;
  /** For models that can see. */
  shows?: { name: string; mimeType: string; sha256: string };
  /** The group of tools that joins the conversation by it. */
  joins?: string;
  tells?: readonly ToldEvent[];
  /** Somebody has changed meanwhile what it was made from: the call is carried out once more. */
  isOvertaken?(): boolean;
  /**
   * What the person would lose by `store`, when only the work itself shows that. Where they have to be asked first, the
   * call is carried out once more after a yes.
   */
  takes?(): readonly Taken[];
  /** Stores what came of it, together with what is told of it, and says what else there is to tell. */
  store?(): readonly ToldEvent[];
}

/** What came of a call. */
export type ToolResult =
  | (Told & {
      ok: true;
      /** In numbers and names, for the line in the conversation. */
      facts?: Record<string, unknown>;
      /** The change of a file, as hunks that each begin with "@@". */
      gitDiff?: string;
      /** What the person answered, when the tool asked. */
      answers?: readonly string[];
      /** What there is now, to which the person gets a link. */
      made?: Made;
    })
  | (Told & {
      ok: false;
      runErrorKind?: string;
      made?: Made;
      /** What refused it, where the conversation has words for that. */
      facts?: Record<string, unknown>;
    });

/**
 * What a call changes: nothing, files of the conversation, or something outside of them. By this the
 * person is asked for leave, and a restarted service knows what it may do again.
 */
export type Reach = 'nothing' | 'files' | 'outside';

/** Something that the person has, and of which a call leaves nothing, or little. */
export interface Taken {
  /** Such as the path of a file. */
  name: string;
  how: 'delete' | 'overwrite';
}

/** A host of the web to which a call goes. */
export interface Reaching {
  host: string;
  /** The names of secrets that may go along. */
  secrets: readonly string[];
}

/** An answer of the person, as it was checked against the question. */
export type PersonsAnswer = Readonly<Record<string, unknown>>;

/** The arguments of a call, or what is wrong with them. */
export type ReadArgs = { ok: true; args: Record<string, unknown> } | { ok: false; why: string };

export interface Tool {
  /** For whoever chooses it: what it does, in a sentence. */
  does: string;
  /** It keeps its word only in the examples; no model gets it. */
  played: boolean;
  /** What it answers comes from the person and the service alone, not from pages, files or other people. */
  ownWords: boolean;
  /** What it is called with stands in no history, so that it can be erased where it went. */
  forgetsArgs: boolean;
  /** The arguments, as JSON Schema. */
  schema: Record<string, unknown>;
  read(given: unknown): ReadArgs;
  reach(args: unknown): Reach;
  /** What a call would take from the person: things that its run has not made itself. */
  takes(call: ToolCall, args: unknown): readonly Taken[];
  /** Where a call goes on the web, for tools whose hosts the person allows one by one. */
  reaches?(call: ToolCall, args: unknown): readonly Reaching[];
  /** The artefact that a call would change. */
  changedArtifact(args: unknown): string | undefined;
  /** For whoever is asked whether it may: what the call means, where its arguments alone do not tell. */
  explains?(call: ToolCall, args: unknown): string;
  /** The same as members of the question, for tools that have some of their own there. */
  asksWith?(call: ToolCall, args: unknown): Readonly<Record<string, unknown>>;
  /** What the person has to answer first, as the record of the question. */
  asks(args: unknown): Record<string, unknown> | undefined;
  /** What there is to tell when a call begins. */
  begins(call: ToolCall, args: unknown): readonly ToldEvent[];
  /**
   * Does the work. What it changes waits for `store`; a promise takes its time outside of any
   * transaction, so its `store` looks again at what may have changed meanwhile.
   */
  act(call: ActingCall, args: unknown, answer?: PersonsAnswer): ToolResult | Promise<ToolResult>;
}

interface Declaration<Args extends Record<string, unknown>> {
  does: string;
  /** Named as the cards of the conversation read them. */
  args: v.GenericSchema<unknown, Args>;
  played?: true;
  ownWords?: true;
  forgetsArgs?: true;
  /** Nothing, unless it says so. */
  changes?: Reach | ((args: Args) => Reach);
  /** Whoever deletes something, or writes where something may stand, says so here. */
  takes?(call: ToolCall, args: Args): readonly Taken[];
  /** Says to which hosts it goes, so that the person is asked about those and not about each call. */
  reaches?(call: ToolCall, args: Args): readonly Reaching[];
  /** It only reads the artefact that it is called with, though it changes something else. */
  readsArtifact?: true;
  explains?(call: ToolCall, args: Args): string;
  asksWith?(call: ToolCall, args: Args): Readonly<Record<string, unknown>>;
  asks?(args: Args): Record<string, unknown>;
  begins?(call: ToolCall, args: Args): readonly ToldEvent[];
  act(
    call: ActingCall,
    args: Args,
    answer: PersonsAnswer | undefined,
  ): ToolResult | Promise<ToolResult>;
}

/** Declares a tool; the area hands it in under its name. */
export function tool<Args extends Record<string, unknown>>(declared: Declaration<Args>): Tool {
  const {
    does,
    args: schema,
    played = false,
    ownWords = false,
    forgetsArgs = false,
    changes = 'nothing',
  } = declared;
  const { $schema: _, ...jsonSchema } = toJsonSchema(schema, {
    typeMode: 'input',
    errorMode: 'ignore',
  });
  /** What `read` has checked: a large call is not gone through again for each question about it. */
  const checked = new WeakMap<object, Args>();
  const argsOf = (given: unknown): Args =>
    (typeof given === 'object' && given !== null && checked.get(given)) || v.parse(schema, given);
  const reach = (given: unknown) =>
    typeof changes === 'function' ? changes(argsOf(given)) : changes;
  return {
    does,
    played,
    ownWords,
    forgetsArgs,
    schema: jsonSchema,
    read(given) {
      const { success, output, issues } = v.safeParse(schema, given);
      if (!success) return { ok: false, why: v.summarize(issues) };
      checked.set(output, output);
      return { ok: true, args: output };
    },
    reach,
    takes: (call, given) => declared.takes?.(call, argsOf(given)) ?? [],
    ...(declared.reaches && {
      reaches: (call: ToolCall, given: unknown) => declared.reaches?.(call, argsOf(given)) ?? [],
    }),
    ...(declared.explains && {
      explains: (call: ToolCall, given: unknown) => declared.explains?.(call, argsOf(given)) ?? '',
    }),
    ...(declared.asksWith && {
      asksWith: (call: ToolCall, given: unknown) => declared.asksWith?.(call, argsOf(given)) ?? {},
    }),
    changedArtifact(given) {
      const { artifact } = argsOf(given);
      const isChanged = reach(given) !== 'nothing' && !declared.readsArtifact;
      return isChanged && typeof artifact === 'string' ? artifact : undefined;
    },
    asks: (given) => declared.asks?.(argsOf(given)),
    begins: (call, given) => declared.begins?.(call, argsOf(given)) ?? [],
    act: (call, given, answer) => declared.act(call, argsOf(given), answer),
  };
}
