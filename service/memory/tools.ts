import * as v from 'valibot';
import { memoryHref, memoryItemHref } from '#lib/core/routes/knowledge.ts';
import type { Words } from '../area/scenario.ts';
import { tool, type ToldEvent } from '../area/tool.ts';
import type { Service } from '../common/service.ts';
import { closeForAgent, writeForAgent, type Kept } from './agentWrites.ts';
import { countRecalled, fittingMemories, newestMemories } from './finding.ts';
import { keepAll, keeping, writerOf } from './keeping.ts';
import type { Memory } from './memories.ts';
import { memoryFields, notedSchema } from './memoryFields.ts';
import { saidForGood } from './saidForGood.ts';
import { whereMemoryIsOff } from './whereMemoryIsOff.ts';

const MOST_FOUND = 10;
const MOST_LISTED = 20;

const OFF = { ok: false as const, output: 'Memory is switched off here.' };

/** For the agent; the person finds what waits for them on its page. */
const OUTCOMES: Record<Kept['did'], string> = {
  created: 'It is remembered.',
  updated: 'It is remembered in place of what you knew.',
  closed: 'It is forgotten.',
  proposed: 'It waits for the person to accept it: tell them so.',
  nothing: 'You remember that already.',
};

/**
 * Of what was found or kept, only ids stand in the results: what is erased must not go on in the history
 * of a run. The texts come with the instructions.
 */
export const memoryTools = {
  memory_search: tool({
    does: 'Searches what you remember about the person and their project. What is found stands among your memories from then on.',
    args: v.object({ query: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(1000)) }),
    ownWords: true,
    act({ service, run }, { query }) {
      if (whereMemoryIsOff(service, run)) return OFF;
      const found = fittingMemories(service, run, query, MOST_FOUND);
      const links = found.map(({ id }) => memoryItemHref(id)).join(', ');
      return {
        ok: true,
        output: links ? `Among your memories now: ${links}` : 'Nothing was found.',
        facts: { total: found.length },
        tells: recalling(service, found),
      };
    },
  }),

  memory_write: tool({
    does: 'Remembers something for later conversations, when the person asks for it or corrects what you remember. Only what lasts: no mood, no secret, nothing from a file. Under the same name it replaces what you knew.',
    args: notedSchema,
    forgetsArgs: true,
    ownWords: true,
    act({ service, run }, noted) {
      if (whereMemoryIsOff(service, run)) return OFF;
      const kept = writeForAgent(service, writerOf(run), noted, 'planner_tool');
      if ('ok' in kept) return { ok: false, output: kept.detail };
      return { ok: true, output: OUTCOMES[kept.did], tells: keeping([kept]) };
    },
  }),

  memory_close: tool({
    does: 'Forgets something that you remember and that is no longer true.',
    args: v.object({
      name: memoryFields.name,
      replacedBy: v.optional(
        v.pipe(memoryFields.name, v.description('The memory that says how it is now, if any')),
      ),
    }),
    ownWords: true,
    act({ service, run }, { name, replacedBy }) {
      if (whereMemoryIsOff(service, run)) return OFF;
      const closed = closeForAgent(service, writerOf(run), name, replacedBy);
      if (!closed) return { ok: false, output: 'You remember nothing of that name.' };
      return { ok: true, output: OUTCOMES[closed.did], tells: keeping([closed]) };
    },
  }),

  /** Says to the person what was remembered, in their language. */
  note_for_person: tool({
    does: 'Remembers what the person has said for good.',
    played: true,
    args: v.object({ words: v.string() }),
    ownWords: true,
    act({ service, run }, { words }) {
      if (whereMemoryIsOff(service, run)) return { ok: true, output: '' };
      const all = keepAll(service, run, saidForGood(words), 'planner_tool');
      const lines = all.map(({ id, did, said }) => {
        const waits = did === 'proposed';
        const link = `[${plain(said)}](${waits ? `${memoryHref()}?view=to-confirm` : memoryItemHref(id)})`;
        return `- ${link}${waits ? ` ${WAITS[run.locale]}` : ''}`;
      });
      return { ok: true, output: lines.join('\n'), tells: keeping(all) };
    },
  }),

  /** Tells the person what agents know of them. */
  recount_memories: tool({
    does: 'Lists what is remembered of the person.',
    played: true,
    args: v.object({}),
    ownWords: true,
    act({ service, run }) {
      const known = whereMemoryIsOff(service, run) ? [] : newestMemories(service, run, MOST_LISTED);
      const lines = known.map(
        ({ id, description }) => `- [${plain(description)}](${memoryItemHref(id)})`,
      );
      return { ok: true, output: lines.join('\n'), facts: { total: known.length } };
    },
  }),
};

export type MemoryTools = typeof memoryTools;

const WAITS: Words = {
  en: '(waits for your word)',
  fr: '(attend votre accord)',
  de: '(wartet auf Ihr Wort)',
  it: '(attende il tuo consenso)',
  es: '(espera tu visto bueno)',
  pt: '(à espera de confirmação)',
};

function recalling(service: Service, found: readonly Memory[]): ToldEvent[] {
  countRecalled(service, found);
  const ids = found.map(({ id }) => id);
  return ids.length > 0 ? [{ type: 'memory.recalled', payload: { ids } }] : [];
}

/** Without signs that would mean something in an answer. */
const plain = (text: string): string => text.replace(/[\\`*_[\]<>|~]/g, String.raw`\$&`);
