import { faultsInBlock } from '@dovrane/engines/lessons/flow/faults.ts';
import { filesOfLesson, withPaths } from '@dovrane/engines/lessons/flow/files.ts';
import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import type { ToolCall } from '../area/tool.ts';
import type { ArtifactFile } from '../artifacts/artifacts.ts';
import { broughtFiles, pathInLesson } from './broughtFiles.ts';

interface DescribedBlocks {
  /** As the lesson has them. */
  blocks: Stored[];
  /** Of the conversation, which come along. */
  files: readonly ArtifactFile[];
  /** What keeps people from playing them, in words for whoever has described them. */
  faults: string[];
}

/** Blocks in the words of an agent. */
export function readDescribed(
  call: ToolCall,
  described: readonly Stored[],
  lessonId: string,
): DescribedBlocks {
  const blocks = described.map((block) => withPaths(block, fromFolder));
  const named = filesOfLesson({ sections: [{ blocks }] });
  const { files, missing } = broughtFiles(call, named, lessonId);
  const faults = [
    ...blocks.flatMap((block, at) =>
      faultsInBlock(block).map((fault) => `- Block ${at + 1}: ${fault}`),
    ),
    ...missing.map((path) => `- There is no file “${path}” in the conversation.`),
  ];
  return { blocks: blocks.map((block) => withPaths(block, pathInLesson)), files, faults };
}

/** Agents also call a file of the conversation “/a.png”. */
const fromFolder = (path: string) => path.replace(/^\/+/, '');

const MOST_FAULTS = 20;

export const toldFaults = (about: string, faults: readonly string[]): string =>
  [about, ...faults.slice(0, MOST_FAULTS)].join('\n');
