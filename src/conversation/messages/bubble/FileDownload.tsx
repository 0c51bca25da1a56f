import DownloadIcon from "@mui/icons-material/FileDownloadOutlined";
import { ButtonWithSpinner } from "../../../core/kit/form/ButtonWithSpinner";
import { useDownload } from "../../media/useDownload";
import type { Message } from "../message";
import { documentDisplayName } from "../messageMedia";

/** A file of no particular kind: all that can be done with it is to save it. */
export function FileDownload({ message }: { message: Message }) {
  const { downloading, download } = useDownload(message.mediaUrl, documentDisplayName(message));
  return (
    <ButtonWithSpinner
      variant="outlined"
      color="inherit"
      startIcon={<DownloadIcon />}
      disabled={!message.mediaUrl}
      loading={downloading}
      loadingPosition="start"
      onClick={download}
    >
      Download
    </ButtonWithSpinner>
  );
}
