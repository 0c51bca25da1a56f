/** Played when a customer writes, or a conversation waits in a queue. */
export const notificationSound = "/sounds/notification.mp3";
