import { CHANNEL_CLASSES, channelClass, type ClassesOf } from './classes.ts';
import { fetchedOnce } from './fetchedOnce.ts';
import type { PageChannel } from './pageChannel.ts';
import type { AnyRoute } from './route.ts';

type Rows = Readonly<Record<string, AnyRoute>>;
type Handlers = Readonly<Record<string, PageChannel>>;

/** The channels that an area hands in; `Channels` are their types, by the channels' names. */
export interface AreaChannels<Channels extends object = object> {
  /** Where each is served: known at once, so that pages leave out what this build lacks. */
  classes: ClassesOf<Channels>;
  /** The rows of those that the service answers, fetched with the first call. */
  rows?(): Promise<Rows>;
  /**
   * Its rows in `bridge/channels/`, where those stand that several areas read, or that a page calls
   * while it is being left. They come in one file, which an idle page fetches ahead.
   */
  sharedRows?(): Promise<Rows>;
  /** The channels that the page answers itself, fetched with the first call. */
  handlers?(): Promise<Handlers>;
}

type Fetches = Required<Omit<AreaChannels, 'classes'>>;

/** By the names of the channels. */
const owners = new Map<string, Fetches>();

const none = async () => ({});

/** The start of the page or of a test hands on what the areas hand in. */
export function joinChannels(areas: Iterable<AreaChannels | undefined>): void {
  for (const channels of areas) {
    if (!channels) continue;
    const { classes, rows = none, sharedRows = none, handlers = none } = channels;
    const owner: Fetches = {
      rows: fetchedOnce(rows),
      sharedRows: fetchedOnce(sharedRows),
      handlers: fetchedOnce(handlers),
    };
    Object.assign(CHANNEL_CLASSES, classes);
    for (const name of Object.keys(classes)) owners.set(name, owner);
  }
}

/** The row of a channel; undefined when no area has one. */
export async function rowOf(channel: string): Promise<AnyRoute | undefined> {
  const owner = owners.get(channel);
  return (await owner?.sharedRows())?.[channel] ?? (await owner?.rows())?.[channel];
}

/** What answers a channel in the page itself; undefined for one of the service or the host. */
export async function handlerOf(channel: string): Promise<PageChannel | undefined> {
  switch (channelClass(channel)) {
    case 'both':
    case 'web-only':
      return (await owners.get(channel)?.handlers())?.[channel];
    default:
      return undefined;
  }
}

/** Held from then on, so that a page that is being left need not wait for them. */
export async function fetchSharedRows(): Promise<void> {
  await Promise.all(Array.from(new Set(owners.values()), (owner) => owner.sharedRows()));
}
