import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { RunEventType } from '#lib/bridge/runs/runEventTypes.ts';
import type { ToolName } from '../areas.ts';
import type { Skill } from './skill.ts';

/** The same words in every language of the interface, with the placeholders of `fillersOf`. */
export type Words = Readonly<Record<Locale, string>>;

/** Words for the person, or a text that is the same in every language: code, names, addresses. */
export type Text = Words | string;

/** A member of a call or an event; a function makes it from the present instant. */
export type Value =
  Text | number | boolean | null | ((at: number) => number | string) | readonly Value[] | Values;

export interface Values {
  readonly [name: string]: Value;
}

/** What a person asked for, as scenarios see it. */
export interface Request {
  /** The language of the person. */
  locale: Locale;
  /** On one line, without the greeting or the thanks around it. */
  text: string;
  /** The same with the sign at its beginning, as in "¿Qué tal?": to be written down word for word. */
  said: string;
  /** The same in small letters without accents; empty when there is nothing but greeting or thanks. */
  plain: string;
  /** How it begins. */
  courtesy: 'greeting' | 'thanks' | undefined;
  /** It begins as a question does, perhaps after "Could you tell me": "How", "What". */
  asks: boolean;
  /** It begins as an order does: "Please", "Write", "Could you". */
  orders: boolean;
  /** It wants something changed that is there already: "Make it shorter". */
  changes: boolean;
  /** Without "Could you please explain to me" in front of it, and other politeness. */
  topic: string;
  heading: string;
  /** What the topic is about: "volcanoes" of "a lesson on volcanoes", or else the topic. */
  subject: string;
  /** How many the topic has. */
  words: number;
  /** The first web address in it. */
  address: string | undefined;
  /** The names of the files that came with it. */
  files: readonly string[];
  /** The format of what the person has beside the conversation, such as "docx". Its id is known as `artifact`. */
  open: string | undefined;
}

/** What an agent knows beside the subject, by the placeholder that it fills. */
export type Known = Readonly<Record<string, string>>;

/** How an agent goes about one kind of request. Each stands in a file of its own. */
export interface Scenario {
  /** Stored with a run, so it never changes. */
  name: string;
  /** For whoever picks one to play: see `chooseScenario`. */
  title: string;
  /** Without it, the scenario is only played by its name. */
  /** `held` says how much of the request the files of the project hold, from 0 to 1; undefined without any. */
  suits?(request: Request, held?: number): boolean;
  /** The one that it is an example of: switched off, it is not played. */
  skill?: Skill;
  /** What it takes out of the request. */
  reads?(request: Request): Known;
  /** What it takes out of what the agent remembers of the person, beside what it knows already. */
  remembers?(memories: readonly string[], locale: Locale, known: Known): Known;
  steps: readonly Step[];
  /** How it goes on when the person answers what it said at its end. */
  next?: readonly FollowUp[];
  /** It is played by the way: what was done before it can still be answered. */
  aside?: true;
  /** Whoever asks for it means it, and answers nothing that was done before. */
  clear?: true;
}

/** Takes an answer to a scenario, or to a follow-up of it, about the same subject. */
export interface FollowUp {
  /** Differs from the names of all scenarios, and never changes either. */
  name: string;
  /** What it takes out of the answer; undefined when that means something else. */
  hears(answer: Request, known: Known): Known | undefined;
  remembers?: Scenario['remembers'];
  steps: readonly Step[];
}

/** One thing that an agent does; `when` and `unless` name placeholders that have a value, or none. */
export type Step = (Think | Say | Ask | Use | Report | Tell | Note | Stop | Fail) & {
  when?: string | readonly string[];
  unless?: string | readonly string[];
};

/** Thinks aloud. */
interface Think {
  does: 'think';
  words: Text;
}

/** Writes to the person. */
interface Say {
  does: 'say';
  words: Text;
  /** Finds that it does not hold, and takes it back. */
  takenBack?: true;
}

/** One thing that an agent asks the person. */
export interface Asked {
  words: Text;
  /** The placeholder that the answer fills; a no leaves it without a value. */
  answer: string;
  /** What is asked, as the record of the question; without it a text is. */
  payload?: Values;
}

/** Asks the person, and waits for as long as it takes. */
interface Ask extends Asked {
  does: 'ask';
  /** Asked at the same time. */
  also?: readonly Asked[];
}

/** What there is when a step makes its next call. */
export interface Scene {
  /** The paths of all files of the conversation. */
  files: readonly string[];
  /** Of those that came with the person's words. */
  attached: readonly string[];
  /** How many calls the step has made already. */
  made: number;
  /** What the agent has kept. */
  known: Known;
  locale: Locale;
}

/** Makes the next call; none ends the step. */
export type NextCall = (scene: Scene) => Values | undefined;

/** Uses a tool, which really does what it says. */
interface Use {
  does: 'use';
  tool: ToolName;
  /** What it is for. */
  words: Text;
  /** The arguments of the call. */
  with?: Values | NextCall;
  /** The placeholder that the tool's output fills; what several calls said stands there in a row. */
  keeps?: string;
  /** Keeps also what the tool says when it fails. */
  keepsFailures?: true;
  /** Hands the file to the person, as an artefact. */
  hands?: true;
  /** Ends the run with these words when the tool fails; without them it goes on. */
  failure?: Text;
}

/** Writes a report, section by section, into a file. "[1]" in a text cites the first source. */
export interface Report {
  does: 'report';
  path: Text;
  title: Text;
  sections: readonly { title: Text; text: Text }[];
  /** The addresses of the pages that it cites. */
  sources: readonly string[];
}

/** Tells an event that no other step tells. `words` make it a line in the conversation. */
interface Tell {
  does: 'tell';
  event: RunEventType;
  payload?: Values;
  words?: Text;
  /** The time until the next step, in milliseconds. */
  takes?: number;
}

/** Leaves a message of the service in the conversation. */
interface Note {
  does: 'note';
  words: Text;
  metadata: Values;
}

/** Is stopped by something else than the person. */
interface Stop {
  does: 'stop';
  why: Values;
  words: Text;
}

interface Fail {
  does: 'fail';
  failure: Values;
  words: Text;
}
