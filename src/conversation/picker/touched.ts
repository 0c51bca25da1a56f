/** On a touch screen the keyboard would cover the panel, so no field asks for it unbidden. */
export const touched = matchMedia("(pointer: coarse)").matches;
