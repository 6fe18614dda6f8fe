import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { SAMPLE_MEDIA, SAMPLE_TEXT } from '#lib/bridge/wire/sampleMedia.ts';
import { mimeOfPath } from '#lib/core/files/mediaTypes.ts';
import { keepContent } from '../../common/contents.ts';
import type { Service } from '../../common/service.ts';
import { findArtifact, makeArtifact, type ArtifactFile } from '../artifacts.ts';

interface Sample {
  kind: 'video' | 'audio' | 'model3d';
  title: string;
  main: string;
  captions?: string;
}

/** Made for this service, and free for everybody to use. */
const samples: Readonly<Record<keyof typeof SAMPLE_MEDIA, Sample>> = {
  film: {
    kind: 'video',
    title: 'Why there are two tides a day',
    main: 'tides.webm',
    captions: 'tides.vtt',
  },
  recording: {
    kind: 'audio',
    title: 'Comparing fractions',
    main: 'fractions.mp3',
    captions: 'fractions.vtt',
  },
  model: { kind: 'model3d', title: 'A lighthouse', main: 'lighthouse.glb' },
};

/** A film, a recording or a model as `makeArtifact` takes it, with all its files. */
export function mediaSample(service: Service, name: keyof typeof SAMPLE_MEDIA) {
  const { kind, title, main, captions } = samples[name];
  const manifest = {
    schema: 'media@1',
    kind,
    mediaType: mimeOfPath(main),
    primaryFile: main,
    attribution: {
      creator: 'Dovrane',
      license: 'CC0 1.0',
      licenseUrl: 'https://creativecommons.org/publicdomain/zero/1.0/',
    },
    captions,
  };
  const fileOf = (path: string, bytes: Buffer): ArtifactFile => {
    return { path, sha256: keepContent(service, bytes), size: bytes.length };
  };
  const stored = [main, ...(captions ? [captions] : [])].map((path) =>
    fileOf(path, readFileSync(join(import.meta.dirname, path))),
  );
  return {
    kind,
    title,
    metadata: { primaryFile: main },
    files: [...stored, fileOf('media.json', Buffer.from(JSON.stringify(manifest)))],
  };
}

/** They are there from the first start on. */
export function setSamples(service: Service): void {
  if (!findArtifact(service, SAMPLE_TEXT)) {
    const bytes = Buffer.from('# Notes\n\nEverybody can write here.\n');
    const notes = { path: 'notes.md', sha256: keepContent(service, bytes), size: bytes.length };
    makeArtifact(service, {
      id: SAMPLE_TEXT,
      ownerId: null,
      kind: 'document',
      title: 'Notes',
      files: [notes],
      metadata: { primaryFile: notes.path },
    });
  }
  for (const name of ['film', 'recording', 'model'] as const) {
    const id = SAMPLE_MEDIA[name];
    if (!findArtifact(service, id)) {
      makeArtifact(service, { id, ownerId: null, ...mediaSample(service, name) });
    }
  }
}
