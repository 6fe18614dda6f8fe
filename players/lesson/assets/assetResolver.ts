import { isAddress, type MediaRef } from '@dovrane/engines/lessons/kinds/media.ts';
import { barePath } from '@dovrane/engines/lessons/flow/files.ts';
import { getContext, setContext } from 'svelte';
import { createAssetBridge, PREVIEW_MEDIA_META, type AssetBridge } from './assetBridge.ts';
import { packageFileAddress } from './packageFiles.ts';

export interface ResolvedAsset {
  /** What can be shown at once, "" when nothing can. */
  sync: string;
  /** A better address; "" when there is none after all. */
  async?: Promise<string>;
}

/** Where the files of a lesson lie. */
export type AssetResolver = (media: Pick<MediaRef, 'mode' | 'value'> | undefined) => ResolvedAsset;

/** How the application finds the files that lie beside a lesson. Without it they lie beside the page. */
export type FileAddress = (path: string) => ResolvedAsset;

const KEY = 'dovrane.lesson.assets';

export const provideAssets = (resolver: AssetResolver): void => {
  setContext(KEY, resolver);
};

/** Blocks that stand in no player know the files within their page, and addresses. */
export const getAssets = (): AssetResolver =>
  getContext<AssetResolver | undefined>(KEY) ?? assetResolver();

export function assetResolver(beside: FileAddress = (path) => besidePage(path)): AssetResolver {
  return (media) => {
    if (!media?.value) return { sync: '' };
    if (media.mode === 'url' && isAddress(media.value)) return { sync: media.value };
    const within = packageFileAddress(media.value);
    return within === null ? beside(media.value) : { sync: within };
  };
}

let bridge: AssetBridge | undefined;

/** A preview asks the page around it; exported packages keep their files where the lesson says, in its folder. */
export function besidePage(path: string, folder = document.baseURI): ResolvedAsset {
  const meta = document.querySelector<HTMLMetaElement>(`meta[name="${PREVIEW_MEDIA_META}"]`);
  if (meta?.content !== 'message') return { sync: URL.parse(encodePath(path), folder)?.href ?? '' };
  bridge ??= createAssetBridge();
  return { sync: '', async: bridge.requestAsset(barePath(path)) };
}

/** A "#" or "?" in the name of a file is part of the name. */
const encodePath = (path: string) => path.replace(/[%#?]/g, encodeURIComponent);
