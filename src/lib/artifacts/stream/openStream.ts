import {
  Config,
  Flags,
  Logger,
  LogLevel,
  PixelStreaming,
} from '@epicgames-ps/lib-pixelstreamingfrontend-ue5.5';

/** "waiting" for the person: the browser plays no sound that nobody asked for. */
export type StreamState = 'connecting' | 'playing' | 'waiting' | 'lost';

export interface Stream {
  play(): void;
  /** Whether the scene gets what is typed. */
  hearKeys(hears: boolean): void;
  close(): void;
}

/** After this time without a picture, the person gets to know. */
const PATIENCE_MS = 20_000;

/** Shows a scene that is streamed from elsewhere, and takes pointer and keys there. The place has a size of its own. */
export function openStream(
  place: HTMLElement,
  address: string,
  tell: (state: StreamState) => void,
): Stream {
  Logger.InitLogging(LogLevel.Error, false);
  const config = new Config({
    initialSettings: {
      ss: address,
      AutoConnect: true,
      AutoPlayVideo: true,
      // The pointer stays free, and the keys belong to the page until the person goes into the scene.
      HoveringMouse: true,
      KeyboardInput: false,
      SuppressBrowserKeys: false,
      GamepadInput: false,
      XRControllerInput: false,
      // One that the library would begin again by itself outlives the page’s interest in it.
      MaxReconnectAttempts: 0,
    },
  });
  const stream = new PixelStreaming(config, { videoElementParent: place });
  const { webRtcController: player } = stream;
  // A click would also play a sound that is not there, which fails once the scene is closed.
  place.addEventListener('click', (event) => event.stopPropagation(), { capture: true });

  let closed = false;
  let patience: ReturnType<typeof setTimeout> | undefined;
  const become = (state: StreamState) => {
    clearTimeout(patience);
    if (closed) return;
    if (state === 'connecting') patience = setTimeout(() => become('lost'), PATIENCE_MS);
    tell(state);
  };
  become('connecting');
  stream.addEventListener('playStream', () => become('playing'));
  stream.addEventListener('playStreamRejected', () => become('waiting'));
  for (const end of ['webRtcFailed', 'subscribeFailed', 'webRtcDisconnected'] as const) {
    stream.addEventListener(end, () => become('lost'));
  }

  // The library only hears of the window’s size; where the pointer is depends on the place’s.
  const sizes = new ResizeObserver(() => player.resizePlayerStyle());
  sizes.observe(place);

  return {
    play: () => stream.play(),
    hearKeys: (hears) => config.setFlagEnabled(Flags.KeyboardInput, hears),
    close() {
      closed = true;
      clearTimeout(patience);
      sizes.disconnect();
      stream.disconnect();
      player.destroyVideoPlayer();
    },
  };
}
