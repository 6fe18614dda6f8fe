import type { Component } from 'svelte';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { LoadKey } from '#lib/core/loadKeys.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';

/** A service where people have accounts that they can connect; the settings list them all. */
export interface Connectable {
  /** Such as "microsoft". */
  provider: string;
  /** The name of the service. */
  labelKey: PlainTextKey;
  /** What is long to fetch comes with the first look at the connections. */
  content(): Promise<ConnectableContent>;
}

export interface ConnectableContent<Data = unknown> {
  /** What it is good for here. */
  aboutKey: PlainTextKey;
  /** Reload these, and it is read again. */
  keys: readonly LoadKey[];
  /** Must not reject: what cannot be read is part of the answer. */
  read(bridge: RouteBridge, url: URL): Promise<Data>;
  isConnected(data: Data): boolean;
  /** Its rows in the list: one for each account, or one that offers to connect the first. */
  rows: Component<{ data: Data }>;
  /** What has come of connecting an account, and what is asked about one. It stands above the list. */
  notices: Component<{ data: Data }>;
}

/** Content whose views get what its own reading answers. */
export function connectableContent<Data>(content: ConnectableContent<Data>): ConnectableContent {
  // The section hands the views nothing but the answer of `read`, so they may share a type of their own.
  return content as ConnectableContent;
}
