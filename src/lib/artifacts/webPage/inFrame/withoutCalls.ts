/**
 * Calls from browser to browser ask any host for their way, and few browsers know a policy that binds them. Pages see that
 * there are none, as in browsers that lack them.
 */
export function goWithoutCalls(): void {
  for (const name of ['RTCPeerConnection', 'webkitRTCPeerConnection']) {
    Reflect.deleteProperty(globalThis, name);
  }
}
