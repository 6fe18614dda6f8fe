import { speechRoutes } from '#lib/speech/channels.ts';
import type { Area } from '../area/area.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { readTexts } from './aloud/readTexts.ts';
import { serveAloud } from './serveAloud.ts';
import { serveMedia } from './serveMedia.ts';
import { serveTakes } from './serveTakes.ts';
import { sweepTakes } from './takes.ts';
import { openVoice } from './voice/voice.ts';

/** The longest take that is written down as a whole. */
const WINDOW_SECONDS = 30;
const MINUTE_MS = 60_000;

/** What people say is written down, and what agents write is read aloud. */
export const speechArea: Area = {
  open(service) {
    const voice = openVoice();
    sweepTakes(service);
    const sweeping = setInterval(() => sweepTakes(service), MINUTE_MS).unref();
    return {
      readsAloud: readTexts(voice),
      channels: answerChannels(speechRoutes, {
        'speech:availability': endpoint({
          async handle({ service }) {
            return reply({
              speech: await voice.works(),
              transcription: service.speechServer !== undefined,
              windowSeconds: WINDOW_SECONDS,
            });
          },
        }),
      }),
      routes(app) {
        serveAloud(app, voice);
        serveTakes(app, service);
        serveMedia(app, service);
      },
      stop() {
        clearInterval(sweeping);
        voice.stop();
      },
    };
  },
};
