/**
 * Renders nothing, so a route that mounts it stays empty.
 */
export default function AttendanceRoute() {
  return null;
}
