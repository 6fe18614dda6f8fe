import type { Tone } from '@dovrane/ui';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';
import { dynamicText, hasTranslation, t } from '#lib/core/translate.svelte.ts';
import type { KnowledgeSource, KnowledgeState } from '../records.ts';

interface Look {
  tone: Tone;
  key: PlainTextKey;
}

type Known = Pick<KnowledgeSource, 'status' | 'lastError'>;

export const KNOWLEDGE_BASE_STATES: Readonly<Record<KnowledgeState, Look>> = {
  ready: { tone: 'good', key: 'knowledge.state.ready' },
  indexing: { tone: 'running', key: 'knowledge.state.indexing' },
  failed: { tone: 'bad', key: 'knowledge.state.failed' },
};

export function sourceStatusLook({ status, lastError }: Known): Look {
  switch (status) {
    case 'indexed':
      return lastError?.code === 'truncated'
        ? { tone: 'warn', key: 'knowledge.source.status.truncated' }
        : { tone: 'good', key: 'knowledge.source.status.indexed' };
    case 'extracting':
    case 'chunking':
    case 'embedding':
      return { tone: 'running', key: 'knowledge.source.status.reading' };
    case 'failed':
      return { tone: 'bad', key: 'knowledge.source.status.failed' };
    default:
      return { tone: 'neutral', key: `knowledge.source.status.${status}` };
  }
}

/** The text that says what was wrong with a file. */
export function sourceErrorKey({ lastError }: Known): string | null {
  return lastError && `knowledge.source.error.${lastError.code}`;
}

/** Empty when nothing was wrong. */
export function sourceErrorText(source: Known): string {
  const key = sourceErrorKey(source);
  if (key === null) return '';
  // A newer service may know further reasons.
  return hasTranslation(key) ? dynamicText(key) : t('knowledge.source.error.unreadable');
}
