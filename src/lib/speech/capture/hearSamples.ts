import forwarder from './pcmForwarder.ts?worker&url';
import { DICTATION_SAMPLE_RATE } from './rates.ts';

/** Hands on what a microphone hears, block by block. Answers how to stop. */
export async function hearSamples(
  stream: MediaStream,
  onBlock: (samples: Float32Array) => void,
): Promise<() => void> {
  const graph = new AudioContext({ sampleRate: DICTATION_SAMPLE_RATE });
  try {
    await graph.audioWorklet.addModule(forwarder);
    const node = new AudioWorkletNode(graph, 'pcm-forwarder', {
      channelCount: 1,
      channelCountMode: 'explicit',
    });
    const hear = ({ data }: MessageEvent) => {
      if (data instanceof Float32Array) onBlock(data);
    };
    node.port.addEventListener('message', hear);
    node.port.start();
    // It says nothing itself, but some browsers only run what leads to the loudspeaker.
    graph.createMediaStreamSource(stream).connect(node).connect(graph.destination);
    return () => {
      node.port.removeEventListener('message', hear);
      node.disconnect();
      void graph.close();
    };
  } catch (failure) {
    void graph.close();
    throw failure;
  }
}
