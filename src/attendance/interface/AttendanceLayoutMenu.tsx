import { useState } from "react";
import { t } from "../../core/i18n/t";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";
import { useAttendanceInterface } from "./AttendanceInterfaceContext";
import type { AttendancePreferences } from "./attendanceInterface";
import { InterfaceErrorNotice } from "./InterfaceErrorNotice";
import { LayoutMenuTrigger, type TriggerFace } from "./LayoutMenuTrigger";

const LayoutChoices = lazyDialog(() => import("./LayoutChoices").then((module) => module.LayoutChoices));

interface Props {
  /** The trigger as the navigation column shows it: an icon above its label. */
  compact?: boolean;
  /** The trigger says "Layout" instead of the name of the present one. */
  generic?: boolean;
  iconButton?: boolean;
  /** With `onMenuClose` the caller opens the menu, at this element, and no trigger is drawn. */
  menuAnchor?: HTMLElement | null;
  onMenuClose?: () => void;
  /** Offers only what fits a phone. */
  mobile?: boolean;
}

function faceOf({ iconButton, compact, generic }: Props): TriggerFace {
  if (iconButton) return "icon";
  if (compact) return "compact";
  return generic ? "generic" : "current";
}

function LayoutMenu(props: Props) {
  const { menuAnchor, onMenuClose, mobile = false } = props;
  const { setPreferences, editing, setEditing } = useAttendanceInterface();
  const [ownAnchor, setOwnAnchor] = useState<HTMLElement | null>(null);
  const anchor = onMenuClose ? (menuAnchor ?? null) : ownAnchor;
  const close = onMenuClose ?? (() => setOwnAnchor(null));

  const choose = async (change: Partial<AttendancePreferences>) => {
    close();
    const saved = await setPreferences(change);
    if (!saved || !change.layout) return;
    const name = t(`attendanceInterface.${change.layout}`);
    toast.success(t("attendanceInterface.savedAsDefault", { name }));
  };

  return (
    <>
      {!onMenuClose && (
        <LayoutMenuTrigger face={faceOf(props)} open={Boolean(anchor)} onOpen={setOwnAnchor} />
      )}
      <LayoutChoices
        open={Boolean(anchor)}
        anchor={anchor}
        mobile={mobile}
        onClose={close}
        onChoose={choose}
        onEditPreferences={() => {
          close();
          setEditing(true);
        }}
      />
      {!editing && <InterfaceErrorNotice />}
    </>
  );
}

/** Where an agent chooses how the attendance screen looks. */
export function AttendanceLayoutMenu(props: Props) {
  const { user } = useSession();
  return <LayoutMenu key={`${user.companyId}:${user.id}`} {...props} />;
}
