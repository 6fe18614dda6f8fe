import { platformKind } from '#lib/core/platform.ts';
import { desktopAdapter } from './desktopAdapter.ts';
import { createPhoneAdapter } from './phoneAdapter.ts';
import { webAdapter } from './webAdapter.ts';

/** Whether something was opened; when it was not, a sentence that says why. */
export type Opened = { ok: true } | { ok: false; error: string };

/** What another app hands to this one. */
export type SharedItem =
  | { kind: 'file'; file: File }
  | { kind: 'refused'; name: string; why: 'unreadable' }
  | { kind: string; name?: string; text?: string };

/** What the device offers beyond the page. A member that the host lacks is null. */
export interface DeviceAdapter {
  /** "ios", "android", "web", or the name of a computer's operating system. */
  os(): string;
  /** Opens an address outside this page. */
  openExternal(address: string): Promise<Opened>;
  /** Other apps open this one at an address. */
  onDeepLink: ((callback: (address: string) => void) => () => void) | null;
  /** Where a dropped or picked file lies on the person's disk. */
  pathOfFile: ((file: File) => string) | null;
  /** False when the person thought better of it. */
  share: ((data: ShareData) => Promise<boolean>) | null;
  /** Hands bytes, or what lies at an address, to the person as a file. */
  saveFile(data: Blob | string, name: string): void;
  /** Saves what links in the page offer for download, where the host cannot do it itself. */
  catchDownloads: ((root: HTMLElement) => () => void) | null;
  copyText(text: string): Promise<void>;
  onShareIn: ((callback: (items: SharedItem[]) => void) => () => void) | null;
  /** Opens what the device's settings say about this app. */
  openAppSettings: (() => Promise<void>) | null;
  signOut: (() => Promise<void>) | null;
}

/** The adapter of this build. */
export const deviceAdapter: DeviceAdapter = adapterOfBuild();

function adapterOfBuild(): DeviceAdapter {
  switch (platformKind) {
    case 'desktop':
      return desktopAdapter;
    case 'mobile':
      return createPhoneAdapter();
    case 'web':
      return webAdapter;
  }
}
