/** What is wrong with a value that a run asked for. */
export function inputFault(inputType: string, value: string) {
  if (value === '') return 'interrupt.requiredField';
  if (inputType === 'url' && !URL.canParse(value)) return 'interrupt.invalidUrl';
  if (inputType === 'json' && !isJson(value)) return 'interrupt.invalidJson';
  return undefined;
}

function isJson(text: string): boolean {
  try {
    JSON.parse(text);
    return true;
  } catch {
    return false;
  }
}
