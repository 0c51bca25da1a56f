/*
 * Shows a single picture over the whole page, with zoom and without the buttons for a previous or
 * next one. Each way of closing it ends in onClose, and the parent then has to take it off the
 * page.
 */
import Lightbox from "yet-another-react-lightbox";
import Zoom from "yet-another-react-lightbox/plugins/zoom";
import "yet-another-react-lightbox/styles.css";
import { useBackCloses } from "../../core/browser/useBackCloses";

interface Props {
  address: string;
  onClose: () => void;
}

/**
 * The keys are the library's own English texts; one that doesn't match exactly leaves its label in
 * English.
 */
const labels = {
  Lightbox: "Imagem ampliada",
  "Photo gallery": "Imagem",
  Close: "Fechar",
  "Zoom in": "Aumentar",
  "Zoom out": "Diminuir",
};

/** One picture over the whole page. */
export function PictureLightbox({ address, onClose }: Props) {
  useBackCloses(true, onClose);
  return (
    <Lightbox
      open
      close={onClose}
      slides={[{ src: address, alt: "image" }]}
      plugins={[Zoom]}
      carousel={{ finite: true }}
      controller={{ closeOnBackdropClick: true }}
      render={{ buttonPrev: () => null, buttonNext: () => null }}
      labels={labels}
    />
  );
}
