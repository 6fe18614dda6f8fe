import { randomUUID } from 'node:crypto';
import { newScene } from '@dovrane/engines/graphics/scene/newScene.ts';
import { CANVAS_JSON } from '@dovrane/engines/graphics/scene/scene.ts';
import { sceneText } from '@dovrane/engines/graphics/scene/writeScene.ts';
import type { Area } from '../area/area.ts';
import { canvasChannels } from './canvas/channels.ts';
import { forgetLayers, layerMigrations, waitingLayers } from './canvas/layers.ts';

const HOUR_MS = 60 * 60_000;

/** Boards on which people and agents draw. */
export const graphicsArea: Area = {
  migrations: [layerMigrations],
  channels: canvasChannels,
  kinds: [{ kind: 'dvg' }],
  begins: {
    dvg: () => new Map([[CANVAS_JSON, Buffer.from(sceneText(newScene(randomUUID())))]]),
  },
  keeps: waitingLayers,
  open(service) {
    forgetLayers(service);
    const again = setInterval(() => forgetLayers(service), HOUR_MS).unref();
    return { stop: () => clearInterval(again) };
  },
};
