import { expect, it } from 'vitest';
import type { FeedRow } from '../../feedRow.ts';
import { placeLaunches } from './agentLaunchKind.ts';

it('puts a started agent in the place of the step that started it', () => {
  const step = (id: string, toolName: string): FeedRow => {
    const about = { timestamp: 0, category: 'action', text: id };
    return { kind: 'flow', id, stepId: id, toolName, ...about };
  };
  const agent: FeedRow = { kind: 'agentlaunch', id: 'a', stepId: '1', timestamp: 0 };
  const rows = [step('1', 'Agent'), step('2', 'bash'), agent];
  expect(placeLaunches(rows).map(({ kind }) => kind)).toEqual(['agentlaunch', 'flow']);
});
