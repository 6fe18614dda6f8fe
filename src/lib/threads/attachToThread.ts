/** Something that was made beside a conversation goes along with the person's next message there. */
export async function attachToThread(threadId: string, file: File): Promise<boolean> {
  const { attachFiles } = await import('./workspace/composerContext.ts');
  return attachFiles(threadId, [file]);
}
