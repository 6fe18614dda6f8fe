import { translate } from '#lib/core/translate.svelte.ts';
import { failureMessage } from '../failures/failure.ts';
import { catchDownloads } from './catchDownloads.ts';
import type { DeviceAdapter, SharedItem } from './deviceAdapter.ts';
import { safeFileName } from './fileNames.ts';
import { loadPhonePlugins, type PhonePlugins, type ShellItem } from './phoneShell.ts';
import { phoneSystem, type PhoneSystem } from './phoneSystem.ts';
import { webAdapter } from './webAdapter.ts';

/** The phone's shell. The same build also runs in browsers, which have no shell: there it is the web's. */
export function createPhoneAdapter(
  load: () => Promise<PhonePlugins> = loadPhonePlugins,
  system: PhoneSystem | null = phoneSystem(),
): DeviceAdapter {
  if (system === null) return webAdapter;
  let loading: Promise<PhonePlugins> | undefined;
  const plugins = () => (loading ??= load());
  const isAndroid = system === 'android';
  const saveFile: DeviceAdapter['saveFile'] = (data, name) =>
    void save(plugins, isAndroid, data, name);

  return {
    os: () => system,
    async openExternal(url) {
      try {
        const { completed } = await (await plugins()).launcher.openUrl({ url });
        if (completed) return { ok: true };
      } catch {
        // Nor does a phone say which app is missing.
      }
      return { ok: false, error: translate('bridge.noAppOpened') };
    },
    onDeepLink: (callback) =>
      listen(async () =>
        (await plugins()).app.addListener('appUrlOpen', ({ url }) => callback(url)),
      ),
    pathOfFile: null,
    async share(data) {
      try {
        await (await plugins()).share.share(withoutFiles(data));
        return true;
      } catch {
        // Also when the person closes the sheet.
        return false;
      }
    },
    saveFile,
    catchDownloads: (root) => catchDownloads(root, saveFile),
    async copyText(text) {
      if (!isAndroid) return webAdapter.copyText(text);
      // Android shows each copy, so none may come about by itself.
      if (navigator.userActivation?.isActive === false) {
        throw new Error('a clipboard write outside a gesture');
      }
      await (await plugins()).files.copyText({ text });
    },
    onShareIn: isAndroid ? (callback) => takeShared(plugins, callback) : null,
    openAppSettings: async () => (await plugins()).device.openAppSettings(),
    signOut: isAndroid ? async () => (await plugins()).device.signOut() : null,
  };
}

type Plugins = () => Promise<PhonePlugins>;

async function save(
  plugins: Plugins,
  isAndroid: boolean,
  data: Blob | string,
  name: string,
): Promise<void> {
  try {
    const bytes = typeof data === 'string' ? await fetchBytes(data) : data;
    const { writeCacheFile, share, files } = await plugins();
    const content = await toBase64(bytes);
    const title = safeFileName(name);
    if (isAndroid) {
      const path = `dovrane-saves/${crypto.randomUUID()}`;
      await writeCacheFile(path, content);
      const [type] = bytes.type.split(';');
      await files.saveAs({ path, name: title, type: type || 'application/octet-stream' });
    } else {
      const address = await writeCacheFile(title, content);
      await share.share({ title, files: [address] });
    }
  } catch (failure) {
    // Who closes the sheet has decided so.
    if (/cancel/i.test(failureMessage(failure))) return;
    const { toast } = await import('@dovrane/ui');
    toast(translate('files.saveFailed', { name }), 'bad');
  }
}

async function fetchBytes(address: string): Promise<Blob> {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`the file answered ${answer.status}`);
  return answer.blob();
}

/** So many bytes at once fit into the arguments of one call. */
const SLICE = 32_768;

async function toBase64(data: Blob): Promise<string> {
  const bytes = new Uint8Array(await data.arrayBuffer());
  let letters = '';
  for (let at = 0; at < bytes.length; at += SLICE) {
    letters += String.fromCharCode(...bytes.subarray(at, at + SLICE));
  }
  return btoa(letters);
}

function takeShared(plugins: Plugins, callback: (items: SharedItem[]) => void): () => void {
  let isOpen = true;
  const take = async () => {
    const { files, addressOf } = await plugins();
    const { items } = await files.takeShared();
    if (!isOpen || items.length === 0) return;
    callback(await Promise.all(items.map((item) => sharedItem(item, addressOf))));
  };
  void take();
  const stop = listen(async () =>
    (await plugins()).files.addListener('sharedIn', () => void take()),
  );
  return () => {
    if (!isOpen) return;
    isOpen = false;
    stop();
    void plugins().then(({ files }) => files.cancelShared());
  };
}

async function sharedItem(
  item: ShellItem,
  addressOf: (path: string) => string,
): Promise<SharedItem> {
  const { kind, path = '', name = translate('files.unnamed'), type = '' } = item;
  if (kind !== 'file') return item;
  try {
    const answer = await fetch(addressOf(path));
    if (!answer.ok) throw new Error(`the shared file answered ${answer.status}`);
    return { kind: 'file', file: new File([await answer.blob()], name, { type }) };
  } catch (failure) {
    console.warn('[device]', failureMessage(failure));
    return { kind: 'refused', name, why: 'unreadable' };
  }
}

/** Listens to the shell until the answered function is called, once. */
function listen(begin: () => Promise<{ remove(): Promise<void> }>): () => void {
  const listening = begin();
  let isOpen = true;
  return () => {
    if (isOpen) void listening.then((listener) => listener.remove());
    isOpen = false;
  };
}

/** The sheet takes files by their address on the phone only. */
function withoutFiles({ title, text, url }: ShareData) {
  return { ...(title && { title }), ...(text && { text }), ...(url && { url }) };
}
