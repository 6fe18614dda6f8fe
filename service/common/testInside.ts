import { takeClosedTask } from './takeClosedTask.ts';

/** For the test of closed processes: does whatever it is told, as code would that has broken out of its library. */
takeClosedTask(async (code: string, ask) => {
  const module = `data:text/javascript,${encodeURIComponent(`export default async (ask) => { ${code} }`)}`;
  const { default: act } = await import(module);
  return act(ask);
});
