import type { RTCPeerConnection } from 'werift';
import { followTurning } from './turning.ts';
import { readViews } from './views.ts';

/** Pictures a second, while the scene turns. */
const RATE = 30;
/** A scene at rest is sent again now and then: a picture may have been lost. */
const AGAIN_MS = 500;
/** The clock of video, in ticks a millisecond. */
const TICKS = 90;
/** What fits into one packet of most networks, in bytes. */
const PACKET = 1100;

/** Offers a scene that whoever looks at it can turn, and sends its pictures until the connection is closed. */
export async function streamScene(): Promise<RTCPeerConnection> {
  const { MediaStreamTrack, RTCPeerConnection, RtpHeader, RtpPacket, useVP8 } =
    await import('werift');
  const connection = new RTCPeerConnection({
    codecs: { video: [useVP8()] },
    iceServers: [],
    // For a browser on the same computer, also without a network.
    iceAdditionalHostAddresses: ['127.0.0.1'],
  });
  const track = new MediaStreamTrack({ kind: 'video' });
  connection.addTransceiver(track, { direction: 'sendonly' });

  const views = readViews();
  const turned = followTurning(1 / views.length);
  let place = 0;
  connection.createDataChannel('datachannel').onMessage.subscribe((message) => {
    if (typeof message !== 'string') place = (((place + turned(message)) % 1) + 1) % 1;
  });

  let sent: { view: number; at: number } | undefined;
  let packets = 0;
  const pictures = setInterval(() => {
    const view = Math.round(place * views.length) % views.length;
    const at = performance.now();
    if (connection.connectionState !== 'connected') return;
    if (sent?.view === view && at - sent.at < AGAIN_MS) return;
    sent = { view, at };
    const picture = views[view] ?? Buffer.of();
    for (let from = 0; from < picture.length; from += PACKET) {
      const header = new RtpHeader({
        sequenceNumber: (packets = (packets + 1) % 2 ** 16),
        timestamp: Math.round(at * TICKS) % 2 ** 32,
        marker: from + PACKET >= picture.length,
      });
      // The first byte says where a picture begins.
      const begins = Buffer.of(from === 0 ? 0x10 : 0);
      const payload = Buffer.concat([begins, picture.subarray(from, from + PACKET)]);
      track.writeRtp(new RtpPacket(header, payload));
    }
  }, 1000 / RATE);
  connection.connectionStateChange.subscribe((state) => {
    if (state === 'closed' || state === 'failed') clearInterval(pictures);
  });
  return connection;
}
