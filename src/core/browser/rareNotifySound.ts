/** Played when a colleague writes. */
export const rareNotifySound = "/sounds/rare_notify.mp3";
