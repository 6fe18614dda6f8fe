import type { Project } from '../channels/projects.ts';
import type { RunEvent } from '../channels/runs.ts';
import type { CloudSession } from './cloudSession.ts';

/** A run event as pages hear it; the bridge's own events name their question beside the payload. */
export interface HeardRunEvent extends RunEvent {
  interruptId?: string;
}

/** How a run ended, as `agent:done` tells it. */
export interface RunEnd {
  status: string;
  producedEffects: unknown[];
  durationMs: number;
}

/** A run's agent is known by the run's id. */
interface OfRun {
  agentId: string;
  runId: string;
}

/** An open question of a run. */
export interface Interrupt extends OfRun {
  interruptId: string;
  payload: Record<string, unknown>;
}

/** What the desktop shell tells of a project. */
export interface ProjectChange {
  projectId: string;
  /** "project.deleted" for one that is gone. */
  eventType: string;
  /** The project as it is now. */
  record?: Project | null;
}

/** What the bridge tells the page. */
interface KnownEvents {
  /** From now on every event of the run is told; some may have been missed before. */
  'agent:followed': OfRun;
  'agent:event': OfRun & { event: HeardRunEvent };
  'agent:interrupt': Interrupt;
  'agent:done': OfRun & { outcome: RunEnd; endUnseen?: true };
  'preview:browser': Record<string, unknown> & { runId: string; screenshotUrl?: string };
  'thread:run': { threadId: string; runId: string };
  /** Names the message that is new or has changed, if it is only one. */
  'thread:changed': { threadId: string; messageId?: string };
  'account:changed': Record<string, never>;
  'project:event': ProjectChange;
  'cloud-session:status': CloudSession;
  /** The desktop shell was opened at an address of this application. */
  'deeplink:received': string;
}

export type PayloadOfEvent<Name extends string> = Name extends keyof KnownEvents
  ? KnownEvents[Name]
  : unknown;

type Listener = (payload: unknown) => void;

/** The listeners of the bridge's events, whoever sends them. */
export class BridgeEvents {
  readonly #listeners = new Map<string, Set<Listener>>();

  on<Name extends string>(
    event: Name,
    callback: (payload: PayloadOfEvent<Name>) => void,
  ): () => void {
    const own = this.#listeners.get(event) ?? new Set();
    // A function of its own, so that one callback given twice is two subscriptions. Only `emit` calls
    // it, with the payload that belongs to the name.
    const listener: Listener = (payload) => callback(payload as PayloadOfEvent<Name>);
    this.#listeners.set(event, own.add(listener));
    return () => own.delete(listener);
  }

  once<Name extends string>(event: Name, callback: (payload: PayloadOfEvent<Name>) => void): void {
    const stop = this.on(event, (payload) => {
      stop();
      callback(payload);
    });
  }

  emit<Name extends string>(event: Name, payload: PayloadOfEvent<Name>): void {
    const now = [...(this.#listeners.get(event) ?? [])];
    for (const listener of now) {
      try {
        listener(payload);
      } catch {
        // One page's fault must not keep the others from hearing the event.
      }
    }
  }

  clear(): void {
    this.#listeners.clear();
  }
}
