/** The sound of the person's microphone, or why there is none. */
export async function askForMicrophone(): Promise<MediaStream | 'refused' | 'noMicrophone'> {
  const audio = {
    channelCount: 1,
    echoCancellation: true,
    noiseSuppression: true,
    autoGainControl: true,
  };
  try {
    return await navigator.mediaDevices.getUserMedia({ audio });
  } catch (failure) {
    const isRefused = failure instanceof DOMException && failure.name === 'NotAllowedError';
    return isRefused ? 'refused' : 'noMicrophone';
  }
}

/** A phone that darkens its screen would end the recording. Answers how to let it. */
export function keepAwake(): () => void {
  // Not every browser can, and none while it saves power.
  const lock = navigator.wakeLock?.request('screen').catch(() => undefined);
  return () => void lock?.then((held) => held?.release());
}
