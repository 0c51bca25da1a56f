/*
 * Shows one help content in a dialog: an embedded YouTube player when a video id can be found,
 * otherwise its text as Markdown. Articles and videos with an accepted link also get a button that
 * opens it in a new tab.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { safeLink } from "../../core/http/addresses";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { Markdown } from "../../core/kit/show/Markdown";
import styles from "./HelpCenterPage.module.css";
import { type Help, helpTypeOf, youtubeVideoId } from "./help";

/** One content to read or to watch. */
export function HelpDialog({ help, onClose }: { help: Help; onClose: () => void }) {
  const type = helpTypeOf(help);
  // The video field comes first and the link serves when it is empty. An empty id makes the dialog
  // fall back to the text.
  const video = type === "video" ? youtubeVideoId(help.video || help.link) : "";
  // Contents of type link get no button, because HelpCenterPage has already tried their address
  // before it opens this dialog.
  const link = type === "link" ? undefined : safeLink(help.link);
  return (
    <DialogFrame title={help.title} maxWidth="md" closeText="Fechar" onClose={onClose}>
      <DialogContent dividers>
        {video ? (
          <iframe
            className={styles.video}
            src={`https://www.youtube.com/embed/${video}`}
            title={help.title || "Video"}
            allow="accelerometer; autoplay; clipboard-write; encrypted-media; gyroscope; picture-in-picture"
            allowFullScreen
          />
        ) : (
          <Markdown>{help.content || help.description || "Sem conteudo cadastrado."}</Markdown>
        )}
      </DialogContent>
      {link && (
        <DialogActions>
          <Button href={link} target="_blank" rel="noopener noreferrer">
            Abrir link
          </Button>
        </DialogActions>
      )}
    </DialogFrame>
  );
}
