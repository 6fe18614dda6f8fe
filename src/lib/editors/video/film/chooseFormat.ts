import {
  canEncodeAudio,
  canEncodeVideo,
  Mp4OutputFormat,
  WebMOutputFormat,
  type Quality,
} from 'mediabunny';

interface Size {
  width: number;
  height: number;
}

/** MP4, which every player opens; WebM where a browser cannot write that. */
export async function chooseFormat({ width, height }: Size) {
  if (await canEncodeVideo('avc', { width, height })) {
    return {
      container: new Mp4OutputFormat(),
      video: 'avc',
      audio: 'aac',
      mime: 'video/mp4',
    } as const;
  }
  if (await canEncodeVideo('vp9', { width, height })) {
    return {
      container: new WebMOutputFormat(),
      video: 'vp9',
      audio: 'opus',
      mime: 'video/webm',
    } as const;
  }
  throw new Error('This browser cannot write films');
}

interface Sound {
  numberOfChannels: number;
  sampleRate: number;
  quality: Quality;
}

/**
 * Chromium on Linux writes no AAC, and some systems write it at high rates only. What does it instead is large,
 * and comes only there.
 */
export async function prepareSound(codec: 'aac' | 'opus', sound: Sound): Promise<void> {
  if (await canEncodeAudio(codec, sound)) return;
  const { registerAacEncoder } = await import('@mediabunny/aac-encoder');
  registerAacEncoder();
}
