import * as v from 'valibot';
import type { WebSocket } from 'ws';
import { jsonIn } from '#lib/core/jsonIn.ts';
import { streamScene } from './streamScene.ts';

/** What a page says to a streaming server while the two find each other; all else is left unheard. */
const messageSchema = v.variant('type', [
  v.object({ type: v.literal('ping'), time: v.optional(v.number()) }),
  v.object({ type: v.literal('listStreamers') }),
  v.object({ type: v.literal('subscribe') }),
  v.object({ type: v.literal('answer'), sdp: v.string() }),
  v.object({
    type: v.literal('iceCandidate'),
    candidate: v.object({
      candidate: v.string(),
      sdpMid: v.nullish(v.string()),
      sdpMLineIndex: v.nullish(v.number()),
    }),
  }),
]);
type Message = v.InferOutput<typeof messageSchema>;

/** Brings a page and the scene together; the scene goes when the page does. */
export function signal(socket: WebSocket, scene: string): void {
  const tell = (message: object) => socket.send(JSON.stringify(message));
  let streaming: ReturnType<typeof streamScene> | undefined;
  const end = () => void streaming?.then((connection) => connection.close());

  const offer = async () => {
    const connection = await (streaming = streamScene());
    // Its own addresses are known at once, and go along with the offer.
    await connection.setLocalDescription(await connection.createOffer());
    tell({ type: 'offer', sdp: connection.localDescription?.sdp });
  };

  const hear = async (message: Message) => {
    switch (message.type) {
      case 'ping':
        return tell({ type: 'pong', time: message.time });
      case 'listStreamers':
        return tell({ type: 'streamerList', ids: [scene] });
      case 'subscribe':
        end();
        return offer();
      case 'answer':
        return (await streaming)?.setRemoteDescription({ type: 'answer', sdp: message.sdp });
      case 'iceCandidate': {
        const { candidate, sdpMid, sdpMLineIndex } = message.candidate;
        await (
          await streaming
        )?.addIceCandidate({
          candidate,
          sdpMid: sdpMid ?? undefined,
          sdpMLineIndex: sdpMLineIndex ?? undefined,
        });
      }
    }
  };

  tell({ type: 'config', peerConnectionOptions: {} });
  socket.on('message', (data: Buffer) => {
    const read = v.safeParse(messageSchema, jsonIn(data.toString()));
    if (!read.success) return;
    // A page that says what makes no sense is let go; it can come back.
    hear(read.output).catch(() => socket.close(1011));
  });
  socket.on('close', end);
}
