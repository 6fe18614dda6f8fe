import { expect, it } from 'vitest';
import { storedRows } from '../../storedRows.ts';
import { testContext } from '../../testContext.ts';

it('tells a delivered text once, and nothing that is empty', () => {
  const payload = { nodeId: 'message.info', content: 'Almost there', id: 'x' };
  const events = [
    { eventType: 'channel.effect_delivered', payload },
    { eventType: 'effect.delivered', payload },
    { eventType: 'effect.delivered', payload: { ...payload, id: 'y', content: ' \n' } },
    { eventType: 'effect.delivered', payload: { ...payload, id: 'z', nodeId: 'file.made' } },
  ];
  const rows = storedRows({ messages: [], events }, testContext);
  expect([...rows]).toMatchObject([
    ['info:x', { content: 'Almost there', alreadyStreamed: false }],
  ]);
});
