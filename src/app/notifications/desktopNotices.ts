/** Whether the browser can show notices beside its own window. */
export const canNotify = (): boolean => "Notification" in window;

/** Asks the user once; browsers remember the answer. */
export async function askToNotify(): Promise<NotificationPermission> {
  if (!canNotify()) {
    console.warn("This browser doesn't support notifications");
    return "denied";
  }
  return Notification.permission === "default" ? Notification.requestPermission() : Notification.permission;
}
