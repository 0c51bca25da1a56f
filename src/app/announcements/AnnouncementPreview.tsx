/*
 * Watches the form's fields and feeds them to the popup, which therefore follows the form while it
 * is open. The button stays disabled while the title or text is blank, spaces included.
 */
import Button from "@mui/material/Button";
import { useState } from "react";
import { type Control, useWatch } from "react-hook-form";
import { useObjectUrl } from "../../core/browser/useObjectUrl";
import { AnnouncementPopup } from "./AnnouncementPopup";
import type { AnnouncementValues } from "./announcementValues";

interface Props {
  control: Control<AnnouncementValues>;
  /** The picture that the back end holds. */
  mediaPath: string | null | undefined;
  disabled: boolean;
}

/** Shows what is being written as its readers will see it. */
export function AnnouncementPreview({ control, mediaPath, disabled }: Props) {
  const [title, text, priority, picture] = useWatch({
    control,
    name: ["title", "text", "priority", "picture"],
  });
  const [shown, setShown] = useState(false);
  const chosen = useObjectUrl(picture instanceof File ? picture : undefined);
  // A newly picked file wins over the stored picture. When there is neither, undefined becomes
  // null, as the popup's type asks.
  const preview = { title, text, priority, mediaPath: chosen ?? mediaPath ?? null };
  return (
    <>
      <Button disabled={disabled || !title.trim() || !text.trim()} onClick={() => setShown(true)}>
        Visualizar
      </Button>
      <AnnouncementPopup announcement={preview} open={shown} onClose={() => setShown(false)} />
    </>
  );
}
