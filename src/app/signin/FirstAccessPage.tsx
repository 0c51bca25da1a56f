export default function FirstAccessPage() {
  return null;
}
