export default function AnnouncementsPage() {
  return null;
}
