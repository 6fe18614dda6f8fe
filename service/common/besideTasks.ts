import type { CallBeside } from './beside.ts';
import { takeTasks } from './takeTasks.ts';

takeTasks(async ({ module, name, args }: CallBeside): Promise<unknown> => {
  const { [name]: act } = await import(module);
  return act(...args);
});
