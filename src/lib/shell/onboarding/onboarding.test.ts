import { expect, test } from 'vitest';
import { saveOnboardingStep } from './saveOnboardingStep.ts';

const step = {
  profile: { firstName: 'Ada', defaultModel: 'dovrane-nano' },
  defaultModel: 'dovrane-max',
};

test('the step is stored whole, with the model chosen in it, and then left', async () => {
  const done: unknown[] = [];
  const outcome = await saveOnboardingStep(step, {
    updateProfile: async (changes) => void done.push(changes),
    proceed: () => void done.push('left'),
  });
  expect(outcome).toEqual({ saved: true });
  expect(done).toEqual([{ firstName: 'Ada', defaultModel: 'dovrane-max' }, 'left']);
});

test('a step that could not be stored is not left', async () => {
  const error = new Error('profile:set: network');
  const outcome = await saveOnboardingStep(step, {
    updateProfile: () => Promise.reject(error),
    proceed: () => expect.unreachable(),
  });
  expect(outcome).toEqual({ saved: false, error });
});
