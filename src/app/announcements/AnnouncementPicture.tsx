import { useState } from "react";
import { mediaUrl } from "../../core/http/addresses";

/** An announcement's picture. One that can't be loaded leaves no broken frame behind. */
export function AnnouncementPicture({ path, className }: { path: string | null; className?: string }) {
  const [broken, setBroken] = useState<string | null>(null);
  const address = mediaUrl(path);
  if (!address || address === broken) return null;
  return <img src={address} alt="" className={className} onError={() => setBroken(address)} />;
}
