import Button from "@mui/material/Button";
import { t } from "../../core/i18n/t";
import { useAttendanceInterface } from "../interface/AttendanceInterfaceContext";
import { AttendanceLayoutMenu } from "../interface/AttendanceLayoutMenu";

interface Props {
  ticketOpen: boolean;
  /** As the navigation column shows them. */
  compact: boolean;
  /** As the top bar shows them. */
  generic: boolean;
}

/** How the attendance's own parts are shown and hidden. */
export function LayoutControls({ ticketOpen, compact, generic }: Props) {
  const { state, setPreferences } = useAttendanceInterface();
  const hidden = state.preferences.conversationList === "hidden";
  const toggle = () => void setPreferences({ conversationList: hidden ? "shown" : "hidden" });
  return (
    <>
      {ticketOpen && (
        <Button
          size="small"
          color="inherit"
          sx={compact ? { fontSize: "0.6875rem", lineHeight: 1.2 } : {}}
          onClick={toggle}
        >
          {t(`attendanceInterface.${hidden ? "showList" : "hideList"}`)}
        </Button>
      )}
      <AttendanceLayoutMenu compact={compact} generic={generic} />
    </>
  );
}
