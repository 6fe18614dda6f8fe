import { icons, type Hue } from '@dovrane/ui';
import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';
import { memoryKindOf, type MemoryAge, type MemoryKind } from './model.ts';

interface KindLook {
  labelKey: PlainTextKey;
  icon: IconSource;
  hue: Hue;
}

export const MEMORY_KIND_LOOKS: Readonly<Record<MemoryKind, KindLook>> = {
  user: { labelKey: 'memory.typeUser', icon: icons.person, hue: 'violet' },
  feedback: { labelKey: 'memory.typeFeedback', icon: icons.discussion, hue: 'bleu' },
  project: { labelKey: 'memory.typeProject', icon: icons.project, hue: 'sarcelle' },
  reference: { labelKey: 'memory.typeReference', icon: icons.link, hue: 'ardoise' },
};

/** A kind that only a newer service knows is shown as a reference. */
export const kindLookOf = (type: string): KindLook =>
  MEMORY_KIND_LOOKS[memoryKindOf(type) ?? 'reference'];

export const BAND_KEYS = {
  fresh: 'memory.bandFresh',
  verify: 'memory.bandVerify',
  stale: 'memory.bandStale',
} as const satisfies Record<MemoryAge['ageWarning'], PlainTextKey>;

/** Who wrote it, in a word. */
export function writerOf(origin: string) {
  if (origin === 'person') return 'memory.about.person';
  return origin === 'import' ? 'memory.about.import' : 'memory.about.agent';
}
