import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { failureKind } from '#lib/bridge/failures/failure.ts';
import { projectHead, type ProjectHead } from './projectHead.ts';

/** The instructions that a person has before them while they write. */
export type SeenInstructions = Pick<ProjectHead, 'instructions' | 'etag'>;

/**
 * Answers the instructions that somebody else has stored meanwhile, instead of replacing them unseen;
 * null once the text is stored. Rejects when it cannot be.
 */
export async function saveInstructions(
  bridge: RouteBridge,
  projectId: string,
  text: string,
  seen: SeenInstructions,
): Promise<SeenInstructions | null> {
  const updates = { customInstructions: text };
  try {
    await bridge.invoke('project:update', { projectId, updates, etag: seen.etag });
    return null;
  } catch (failure) {
    if (failureKind(failure) !== 'precondition_failed') throw failure;
    const project = await bridge.invoke('project:get', { projectId });
    if (!project || project.etag === seen.etag) throw failure;
    const { instructions, etag } = projectHead(project);
    if (instructions !== seen.instructions) return { instructions, etag };
    // Something else of the project was changed, such as its name.
    return saveInstructions(bridge, projectId, text, { instructions, etag });
  }
}
