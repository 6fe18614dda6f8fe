import { createLandingHold } from '#lib/collab/agentRuns.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import type { DeckPeer } from './editorTogether.ts';

type LiveEditor = Pick<
  PresentationEditor,
  | 'applyCollabOps'
  | 'applyPresence'
  | 'collabDelta'
  | 'collabVersion'
  | 'openRunsJson'
  | 'peers'
  | 'presenceState'
  | 'publishPresence'
  | 'redraw'
  | 'releaseRun'
>;

type Send = (bytes: Uint8Array) => void;

/** All of it is asked when it is needed: what answers nothing is not there at the moment. */
interface LiveHost {
  /** The open editor. */
  live(): LiveEditor | undefined;
  /** The controls around the editor show what it is like now. */
  syncUi(): void;
  /** Without one, nobody is told where the person is. */
  identity(): unknown;
  onPresence(): Send | undefined;
  onOps(): Send | undefined;
  /** Takes a version: the others then send what it lacks. */
  onSyncRequest(): Send | undefined;
  setPeers(peers: DeckPeer[]): void;
  onImportRefused(): ((refusal: string) => void) | undefined;
  onChange(): ((isRemote: boolean) => void) | undefined;
  /** 0 for none. */
  heartbeatMs(): number;
}

export type DeckLiveSync = ReturnType<typeof createDeckLiveSync>;

/** Between an open deck and the room: what is told when, and what becomes of that which arrives. */
export function createDeckLiveSync(host: LiveHost) {
  let ops: Uint8Array[] = [];
  let presences: Uint8Array[] = [];
  const landing = createLandingHold({
    openRuns: () => host.live()?.openRunsJson() ?? '[]',
    onRelease() {
      host.live()?.releaseRun();
      host.syncUi();
    },
  });

  function publish(): void {
    const live = host.live();
    if (!live) return;
    tellPresence(live);
    const send = host.onOps();
    if (send) attempt(() => live.collabDelta()?.forEach(send));
  }

  function tellPresence(live: LiveEditor): void {
    const send = host.onPresence();
    if (send && host.identity()) attempt(() => send(live.publishPresence()));
  }

  function requestSync(): void {
    const live = host.live();
    const send = host.onSyncRequest();
    if (live && send) attempt(() => send(live.collabVersion()));
  }

  function receivePresence(message: Uint8Array): void {
    const live = host.live();
    if (!live) return void presences.push(message);
    const isNews = live.applyPresence(message);
    host.setPeers(live.peers());
    const send = host.onPresence();
    // Whoever has just come learns who is here.
    if (isNews && send && host.identity()) attempt(() => send(live.presenceState()));
  }

  /** Several that came together are merged together. */
  function receiveOps(...updates: Uint8Array[]): ReturnType<LiveEditor['applyCollabOps']> {
    const live = host.live();
    if (live) return merge(live, updates);
    ops.push(...updates);
    return 'unchanged';
  }

  /** What a tab that is gone had written here. */
  function takeBack(...updates: Uint8Array[]): void {
    const live = host.live();
    if (live) merge(live, updates, { isBack: true });
  }

  function merge(live: LiveEditor, updates: Uint8Array[], how?: { isBack: boolean }) {
    const wasHolding = landing.holding();
    const status = live.applyCollabOps(updates, landing.piece, how);
    if (status === 'refused') host.onImportRefused()?.(status);
    if (status !== 'changed') return status;
    if (!(wasHolding && landing.holding())) host.syncUi();
    host.onChange()?.(true);
    return status;
  }

  return {
    publish,
    requestSync,
    receivePresence,
    receiveOps,
    takeBack,
    /** What arrived before there was an editor. */
    replay(): void {
      const [updates, messages] = [ops, presences];
      [ops, presences] = [[], []];
      for (const update of updates) receiveOps(update);
      for (const message of messages) receivePresence(message);
    },
    /** Answers how to stop it. */
    startHeartbeat(): () => void {
      const period = host.heartbeatMs();
      const hasUse = host.onPresence() ?? host.onSyncRequest();
      if (!host.identity() || period <= 0 || !hasUse) return () => {};
      const timer = setInterval(() => {
        const live = host.live();
        if (!live) return;
        live.redraw();
        host.setPeers(live.peers());
        tellPresence(live);
        requestSync();
      }, period);
      return () => clearInterval(timer);
    },
    /** For an editor that is gone. */
    forget(): void {
      [ops, presences] = [[], []];
      landing.reset();
    },
    roomClosed: landing.roomClosed,
    /** When others changed the deck last; null if they have not. */
    lastPieceAt: landing.lastPieceAt,
  };
}

/** What could not be sent goes with the next join. */
function attempt(send: () => void): void {
  try {
    send();
  } catch (error) {
    console.warn('[slides] the others could not be told:', error);
  }
}
