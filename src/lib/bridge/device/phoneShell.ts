interface Listening {
  remove(): Promise<void>;
}

/** What another app has shared, as the shell tells it. */
export interface ShellItem {
  kind: string;
  path?: string;
  name?: string;
  type?: string;
  text?: string;
}

/** Settings and session, as the shell has them. */
interface DovraneDevice {
  openAppSettings(): Promise<void>;
  signOut(): Promise<void>;
}

interface DovraneFiles {
  /** Asks the person where a file is to go; false when they thought better of it. */
  saveAs(file: { path: string; name: string; type: string }): Promise<{ saved: boolean }>;
  takeShared(): Promise<{ items: ShellItem[] }>;
  cancelShared(): Promise<void>;
  copyText(text: { text: string }): Promise<void>;
  addListener(event: 'sharedIn', callback: () => void): Promise<Listening>;
}

/** Everything by which the page speaks to the phone. */
export interface PhonePlugins {
  launcher: { openUrl(target: { url: string }): Promise<{ completed: boolean }> };
  app: {
    addListener(event: 'appUrlOpen', callback: (at: { url: string }) => void): Promise<Listening>;
  };
  share: {
    share(what: {
      title?: string;
      text?: string;
      url?: string;
      files?: string[];
    }): Promise<unknown>;
  };
  /** Writes into the folder that the system clears by itself; gives the file's address. */
  writeCacheFile(path: string, base64: string): Promise<string>;
  /** The address at which the page can read a file of the phone. */
  addressOf(path: string): string;
  device: DovraneDevice;
  files: DovraneFiles;
}

/** Fetches all of it in one go. */
export async function loadPhonePlugins(): Promise<PhonePlugins> {
  const [{ AppLauncher }, { App }, { Share }, { Directory, Filesystem }, shell] = await Promise.all(
    [
      import('@capacitor/app-launcher'),
      import('@capacitor/app'),
      import('@capacitor/share'),
      import('@capacitor/filesystem'),
      import('@capacitor/core'),
    ],
  );
  return {
    launcher: AppLauncher,
    app: App,
    share: Share,
    async writeCacheFile(path, data) {
      const place = { path, data, directory: Directory.Cache, recursive: true };
      return (await Filesystem.writeFile(place)).uri;
    },
    addressOf: (path) => shell.Capacitor.convertFileSrc(path),
    device: shell.registerPlugin<DovraneDevice>('DovraneDevice'),
    files: shell.registerPlugin<DovraneFiles>('DovraneFiles'),
  };
}
