import { jsonIn } from '#lib/core/jsonIn.ts';

/** What is wrong with a value that a run asked for. */
export function inputFault(inputType: string, value: string) {
  if (value === '') return 'interrupt.requiredField';
  if (inputType === 'url' && !URL.canParse(value)) return 'interrupt.invalidUrl';
  if (inputType === 'json' && jsonIn(value) === undefined) return 'interrupt.invalidJson';
  return undefined;
}
