import {
  BufferTarget,
  EncodedAudioPacketSource,
  EncodedPacketSink,
  EncodedVideoPacketSource,
  Mp4OutputFormat,
  Output,
} from 'mediabunny';
import { audioPeaks } from '../../src/lib/editors/video/film/audioPeaks.ts';
import { openFilm } from '../../src/lib/editors/video/film/openFilm.ts';
import { renderVideoProject } from '../../src/lib/editors/video/film/renderVideoProject.ts';
import { normalised } from '../../src/lib/editors/video/project/clips.ts';

/** What is measured in a page, by its name there. */
export { audioPeaks };

/** Writes so many times the first seconds of a film, one after the other; answers its address and how long it took. */
export async function render(src: string, seconds: number, times: number) {
  const element = document.createElement('video');
  element.src = src;
  const clip = { sourceStart: 0, sourceEnd: seconds, timelineStart: 0 };
  const clips = Array.from({ length: times }, (_, index) => ({ id: `${index}`, ...clip }));
  const project = { src, sourceDuration: seconds, clips: normalised(clips), overlays: [] };
  const begun = performance.now();
  const { url } = await renderVideoProject(project, element, { width: 1280, height: 720 });
  return { url, seconds: (performance.now() - begun) / 1000 };
}

/** A film as it is, so many times over, without reading what its pictures show. */
export async function repeat(src: string, seconds: number, times: number): Promise<string> {
  const film = openFilm(src);
  const [pictures, sound] = [await film.getPrimaryVideoTrack(), await film.getPrimaryAudioTrack()];
  if (!pictures || !sound) throw new Error('The film has no pictures or no sound');
  const output = new Output({ format: new Mp4OutputFormat(), target: new BufferTarget() });
  const [video, audio] = [new EncodedVideoPacketSource('avc'), new EncodedAudioPacketSource('aac')];
  output.addVideoTrack(video);
  output.addAudioTrack(audio);
  await output.start();
  const videoConfig = { decoderConfig: (await pictures.getDecoderConfig()) ?? undefined };
  const audioConfig = { decoderConfig: (await sound.getDecoderConfig()) ?? undefined };
  for (let round = 0; round < times; round += 1) {
    const later = round * seconds;
    for await (const packet of new EncodedPacketSink(pictures).packets()) {
      await video.add(packet.clone({ timestamp: packet.timestamp + later }), videoConfig);
    }
    for await (const packet of new EncodedPacketSink(sound).packets()) {
      const { timestamp } = packet;
      // What was left of the round before must not stand in the way.
      if (timestamp < 0 || timestamp >= seconds - packet.duration) continue;
      await audio.add(packet.clone({ timestamp: timestamp + later }), audioConfig);
    }
  }
  await output.finalize();
  return URL.createObjectURL(new Blob([output.target.buffer ?? new ArrayBuffer()]));
}
