import type { IconSource } from '../../glyphs/icon.ts';
import type { AgentPhase } from '../../mascot/scenes.ts';
import type { SourceItem } from '../../sources/sourceGroups.ts';
import type { WebPage } from '../../sources/pages.ts';
import type { ToolFamily } from '../../tools/families.ts';
import type { FileHunk } from '../../tools/fileOps.ts';

/** One thing that was recorded. */
export type Step = Content & {
  /** How long it went on. */
  ms: number;
  /** What the agent said that it was doing. */
  doing?: string;
  phase?: AgentPhase;
};

type Content =
  | Question
  | { kind: 'thought'; text: string }
  | { kind: 'calls'; kinds: string; calls: readonly Call[] }
  | { kind: 'search'; query: string; pages: readonly WebPage[] }
  | { kind: 'command'; command: string; output: string }
  | { kind: 'edit'; path: string; edits: readonly FileHunk[]; lines: string }
  /** Markdown, written word by word. */
  | { kind: 'answer'; text: string }
  | { kind: 'sources'; items: readonly SourceItem[] }
  | { kind: 'picture' | 'model' | 'sound'; verbs: Verbs; name: string; src: string; alt: string }
  | { kind: 'file'; title: string; fact: string; href: string }
  /** Waits for the person; what follows depends on the answer. */
  | {
      kind: 'consent';
      title: string;
      what: string;
      items: readonly string[];
      yes: string;
      no: string;
      agreed: readonly Step[];
      declined: readonly Step[];
    };

interface Question {
  kind: 'question';
  text: string;
  attachment?: { name: string; size: string };
}

type Verbs = {
  running: string;
  done: string;
};

export interface Call {
  icon: IconSource;
  family: ToolFamily;
  verbs: Verbs;
  object: string;
  meta: string;
}

/** A question of the person, and what the agent did about it. */
interface Turn {
  /** Where in the recording the question stands; the steps follow it. */
  at: number;
  question: Question;
  steps: Step[];
}

export function turnsOf(steps: readonly Step[]): Turn[] {
  const turns: Turn[] = [];
  for (const [at, step] of steps.entries()) {
    if (step.kind === 'question') turns.push({ at, question: step, steps: [] });
    else turns.at(-1)?.steps.push(step);
  }
  return turns;
}
