/**
 * Writes a text to the clipboard and tells whether it arrived: the page may not be allowed to. With `markup`, programs
 * that know formatted text get that.
 */
export async function copyText(text: string, markup?: string): Promise<boolean> {
  try {
    if (markup === undefined || !(await copyFormatted(text, markup))) {
      await navigator.clipboard.writeText(text);
    }
    return true;
  } catch {
    return false;
  }
}

async function copyFormatted(text: string, markup: string): Promise<boolean> {
  const given = (type: string, content: string) => ({ [type]: new Blob([content], { type }) });
  try {
    const item = new ClipboardItem({ ...given('text/plain', text), ...given('text/html', markup) });
    await navigator.clipboard.write([item]);
    return true;
  } catch {
    // Some browsers take plain text alone.
    return false;
  }
}
