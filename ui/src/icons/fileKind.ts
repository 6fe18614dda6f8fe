/** One glyph a file kind; exported as the namespace `fileKind`. */
export { presentation as slides } from './drawnRoles.ts';
export {
  faBookOpen as lesson,
  faBox as package,
  faClapperboard as scene,
  faCode as code,
  faCube as model3d,
  faDatabase as data,
  faDiagramProject as flow,
  faFile as unknown,
  faFileLines as doc,
  faFilePdf as pdf,
  faFileZipper as archive,
  faFilm as video,
  faGlobe as html,
  faGraduationCap as course,
  faImage as image,
  faMusic as audio,
  faPalette as graphic,
  faTable as sheet,
} from '@fortawesome/free-solid-svg-icons';
