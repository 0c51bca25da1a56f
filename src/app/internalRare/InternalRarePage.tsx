export default function InternalRarePage() {
  return null;
}
