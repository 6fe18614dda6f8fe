import type { Scenario } from '../area/scenario.ts';

/** Opens a 3D scene, and says where it is. */
export const lighthouse: Scenario = {
  name: 'lighthouse',
  title: 'A 3D scene to walk round',
  suits: ({ plain }) => /\b3d\b/.test(plain) && /\b(scene|szene|scena|escena|cena)\b/.test(plain),
  steps: [
    {
      does: 'use',
      tool: 'unreal_scene',
      keeps: 'scene',
      words: {
        en: 'Opens the scene',
        fr: 'Ouvre la scène',
        de: 'Öffnet die Szene',
        it: 'Apre la scena',
        es: 'Abre la escena',
        pt: 'Abre a cena',
      },
    },
    {
      does: 'say',
      words: {
        en: 'Here is [a lighthouse on its island]({{scene}}). Drag the picture to walk round it. It’s the one scene I have; to build others, I’d need a language model and a streaming server.',
        fr: 'Voici [un phare sur son île]({{scene}}). Faites glisser l’image pour en faire le tour. C’est la seule scène que j’aie ; pour en construire d’autres, il me faudrait un modèle de langage et un serveur de diffusion.',
        de: 'Hier ist [ein Leuchtturm auf seiner Insel]({{scene}}). Ziehen Sie am Bild, um ihn herumzugehen. Ich habe nur diese eine Szene; um andere zu bauen, bräuchte ich ein Sprachmodell und einen Streaming-Server.',
        it: 'Ecco [un faro sulla sua isola]({{scene}}). Trascina l’immagine per girarci intorno. È l’unica scena che ho; per costruirne altre mi servirebbero un modello linguistico e un server di streaming.',
        es: 'Aquí tienes [un faro en su isla]({{scene}}). Arrastra la imagen para dar la vuelta. Es la única escena que tengo; para construir otras, necesitaría un modelo de lenguaje y un servidor de streaming.',
        pt: 'Aqui está [um farol na sua ilha]({{scene}}). Arraste a imagem para dar a volta. É a única cena que tenho; para construir outras, precisaria de um modelo de linguagem e de um servidor de streaming.',
      },
    },
  ],
};
