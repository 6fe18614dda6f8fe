/** What people answer and work with, by the names of its kinds. */
export {
  faArrowDown19 as sorting,
  faCircleQuestion as question,
  faHandPointer as hotText,
  faICursor as fillBlank,
  faLink as matching,
  faListCheck as mcq,
  faSliders as likert,
  faToggleOn as trueFalse,
} from '@fortawesome/free-solid-svg-icons';
