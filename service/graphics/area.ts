import { randomUUID } from 'node:crypto';
import { newScene } from '@dovrane/engines/graphics/boards/newScene.ts';
import { CANVAS_JSON } from '@dovrane/engines/graphics/scene/scene.ts';
import { sceneText } from '@dovrane/engines/graphics/scene/writeScene.ts';
import type { Area } from '../area/area.ts';
import { graphicTools } from './agent/graphicTool.ts';
import { canvasChannels } from './canvas/channels.ts';
import { forgetLayers, layerMigrations, waitingLayers } from './canvas/layers.ts';
import { graphic } from './example/graphic.ts';
import { pageExport } from './export/exportPage.ts';
import { imageChannels, serveMadeImages } from './made/channels.ts';
import { graphicSkill } from './graphicSkill.ts';
import { pictureTools } from './made/pictureTool.ts';
import { paintBoard } from './picture/paintBoard.ts';

export type GraphicTools = typeof graphicTools & typeof pictureTools;

const HOUR_MS = 60 * 60_000;

/** Boards on which people and agents draw. */
export const graphicsArea: Area = {
  migrations: [layerMigrations],
  channels: [...canvasChannels, ...imageChannels],
  routes: serveMadeImages,
  tools: { ...graphicTools, ...pictureTools },
  toolGroup: { name: 'graphics', does: 'draw, read and change them; make pictures' },
  skills: [graphicSkill],
  examples: [graphic],
  kinds: [
    {
      kind: 'dvg',
      forAgents: {
        tools: 'graphics',
        read: 'graphic',
        change: 'graphic',
        scenario: 'onlyAnswers',
      },
      drawnFrom: [CANVAS_JSON],
      async drawsCover({ folder }, files, width) {
        const painted = await paintBoard(undefined, { folder }, files, { width });
        return painted.ok ? painted.answer : undefined;
      },
    },
  ],
  exports: [pageExport],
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
