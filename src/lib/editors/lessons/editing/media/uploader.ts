import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { assetWriteOutcome } from '#lib/bridge/saving/assetWrite.ts';
import { LESSON_FOLDER } from '#lib/bridge/wire/lessonFiles.ts';
import type { AssetStore } from '#lib/collab/assetStore.ts';
import { lessonWords } from '../texts/lessonWords.ts';
import type { UploadImage } from '../view/mediaFiles.ts';

/** Stores pictures, films and sounds beside a lesson, each once. */
export const uploader =
  (files: Pick<AssetStore, 'placeAsset'>): UploadImage =>
  async (file) => {
    const ending = /\.(\w+)$/.exec(file.name)?.[1] ?? file.type.replace(/^.*[/.-]/, '');
    try {
      const bytes = await file.arrayBuffer();
      const answer = await getBridge().invoke('attachment:upload', { bytes, mimeType: file.type });
      if (!answer.ok) return { error: answer.error };
      const { sha256 } = answer.attachment;
      const key = `media/${sha256}.${ending.toLowerCase()}`;
      const outcome = assetWriteOutcome(await files.placeAsset(LESSON_FOLDER + key, sha256));
      if (outcome.kind === 'ok') return { key };
      console.warn('[lessons]', key, outcome.kind);
    } catch (error) {
      console.warn('[lessons] a file could not be stored:', error);
    }
    return { error: lessonWords()('pictureFailed') };
  };
