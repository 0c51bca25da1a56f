/*
 * Edits the picture of one block and previews the block with its message and options. A file
 * picked, pasted or dropped and an image from the library all end in `take`, which does the upload
 * or preparation and then puts the result first in the block's media. Only that first entry is
 * shown and edited here, and further ones stay behind it. Edits go to the flow in the store, and
 * the picture is then loaded by the file id found there. While an image is being processed, `busy`
 * holds back any further one.
 */
import Alert from "@mui/material/Alert";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Checkbox from "@mui/material/Checkbox";
import CircularProgress from "@mui/material/CircularProgress";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import FormControlLabel from "@mui/material/FormControlLabel";
import TextField from "@mui/material/TextField";
import { type ClipboardEvent, type DragEvent, useRef, useState } from "react";
import { onePress } from "../../../core/browser/onePress";
import { useObjectUrl } from "../../../core/browser/useObjectUrl";
import { useLoad } from "../../../core/data/useLoad";
import { useSave } from "../../../core/data/useSave";
import { backendKey } from "../../../core/http/failure";
import { DialogFrame } from "../../../core/kit/dialog/DialogFrame";
import { InfoDialog } from "../../../core/kit/dialog/InfoDialog";
import { ButtonWithSpinner } from "../../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../../core/kit/form/controls";
import { LoadNotice } from "../../../core/kit/show/LoadNotice";
import builder from "../builder.module.css";
import { nodesOf } from "../flow";
import { type FlowState, useFlow, useFlowStore } from "../flowStore";
import styles from "./BlockMediaEditor.module.css";
import {
  allowedImages,
  changeImage,
  chooseImage,
  type FlowImage,
  type FlowImageEntry,
  inMegabytes,
  refusedImage,
} from "./blockMedia";
import { listImages, prepareImage, readImage, uploadImage } from "./flowImageService";

interface Props {
  blockId: string;
  message?: string;
  /** What the customer can choose below the message. */
  options?: string[];
}

/**
 * `picture` is undefined while the image loads, when it is switched off and when there is none, so
 * `empty` has to be told separately.
 */
interface PreviewProps extends Pick<Props, "message" | "options"> {
  picture: string | undefined;
  after: boolean;
  /** The block has neither picture nor words. */
  empty: boolean;
}

/**
 * The picture is placed in one of two spots, above or below the message, according to `after`. The
 * options come last in either case.
 */
function Preview({ picture, after, empty, message, options = [] }: PreviewProps) {
  const shown = picture && <img src={picture} alt="Prévia do banner do bloco" />;
  return (
    <div className={styles.preview}>
      {!after && shown}
      {message && <p>{message}</p>}
      {after && shown}
      {options.map((option, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two options may have the same words
        <span key={place}>{option}</span>
      ))}
      {empty && <small>Adicione uma imagem ou uma mensagem ao bloco.</small>}
    </div>
  );
}

/**
 * The dialog only reports the chosen id. Its parent prepares the image, closes the dialog on
 * success and hands down `error` on failure.
 */
interface LibraryProps {
  busy: boolean;
  error: string | undefined;
  onChoose: (id: number) => void;
  onClose: () => void;
}

function ImageLibrary({ busy, error, onChoose, onClose }: LibraryProps) {
  // Search and page are kept together so that a new search goes back to page 1 in the same step.
  // Otherwise page 3 of the old search would be asked of the new one.
  const [wanted, setWanted] = useState({ search: "", page: 1 });
  // Needed only to show the spinner on the right button, as `busy` disables all of them alike.
  const [chosen, setChosen] = useState<number>();
  const { search, page } = wanted;
  // The key is a text made of search and page, so a change of either asks for another list.
  const list = useLoad(JSON.stringify(wanted), (signal) => listImages(page, search, signal), {
    delay: 200,
    report: false,
  });
  // Empty before the first answer too, which is why the note that nothing was found also asks for
  // `list.data`.
  const items = list.data?.items ?? [];
  return (
    <DialogFrame title="Selecionar imagem" busy={busy} onClose={onClose}>
      <DialogContent className={builder.panel}>
        <TextField
          autoFocus
          size="small"
          type="search"
          label="Buscar arquivos"
          value={search}
          onChange={({ target }) => setWanted({ search: target.value, page: 1 })}
        />
        {items.map(({ id, name }) => (
          <ButtonWithSpinner
            key={id}
            variant="outlined"
            loading={busy && chosen === id}
            disabled={busy}
            onClick={() => {
              setChosen(id);
              onChoose(id);
            }}
          >
            {name}
          </ButtonWithSpinner>
        ))}
        {list.data && items.length === 0 && <p>Nenhuma imagem encontrada.</p>}
        {error && <Alert severity="error">{error}</Alert>}
        <LoadNotice of={list} unread={failureText(list.error)} />
      </DialogContent>
      <DialogActions>
        <Button disabled={busy || page === 1} onClick={() => setWanted({ search, page: page - 1 })}>
          Anterior
        </Button>
        <Button disabled={busy || !list.data?.hasMore} onClick={() => setWanted({ search, page: page + 1 })}>
          Próxima
        </Button>
        <Button disabled={busy} onClick={onClose}>
          Fechar
        </Button>
      </DialogActions>
    </DialogFrame>
  );
}

/**
 * The back end's own message comes first, and the general text is for failures that bring none.
 */
const failureText = (failure: unknown) =>
  backendKey(failure) ?? "Não foi possível carregar a imagem. Tente novamente.";

/**
 * Gives undefined for a block without media. Callers add the empty list themselves, so that the
 * selector doesn't return a new array each time it runs.
 */
const mediaOf = ({ flow }: FlowState, blockId: string): FlowImageEntry[] | undefined =>
  nodesOf(flow).find(({ id }) => id === blockId)?.data?.media;

/**
 * Mounted anew for each block through its `key`, so an error or an open dialog doesn't pass on to
 * the next block.
 */
function MediaEditor({ blockId, message, options }: Props) {
  const store = useFlowStore();
  const media = useFlow((state) => mediaOf(state, blockId)) ?? [];
  const input = useRef<HTMLInputElement>(null);
  const [library, setLibrary] = useState(false);
  const [phone, setPhone] = useState(false);
  const [error, setError] = useState<string>();
  const { saving: busy, run } = useSave();
  // Asks for the first page only to learn the limits that come with it. The library loads its own
  // list.
  const limits = useLoad("limits", (signal) => listImages(1, "", signal), { report: false });
  // Until the limits are known, or when they can't be read, 8 × 1024 × 1024 bytes apply, so a file
  // can be checked at any time.
  const maxBytes = limits.data?.limits?.maxBytes || 8_388_608;
  const [entry] = media;
  // The file id is the key, so replacing the picture or removing it in favour of the next one
  // loads the right image.
  const held = useLoad(entry?.fileId, (signal) => readImage(entry?.fileId ?? 0, signal), {
    report: false,
    reread: false,
  });
  const address = useObjectUrl(held.data?.bytes);
  // Only an explicit false switches the picture off, since older entries may lack the field. It
  // leaves the preview but stays visible in the drop area, which uses `address`.
  const picture = entry?.enabled === false ? undefined : address;
  const after = entry?.position === "after";
  // These are the readings that the retry button repeats. The button is missing when the error
  // comes from an upload or a refused file, as there is nothing to read again.
  const unread = [held, limits].filter((reading) => reading.error !== undefined);
  // What went wrong with the user's last step goes before a failed reading, and the picture before
  // the library.
  const shownError =
    error ??
    (held.error ? failureText(held.error) : undefined) ??
    (limits.error
      ? "Não foi possível consultar a biblioteca. Confira sua conexão e permissão para editar fluxos."
      : undefined);

  /** Changes what the block has at that moment. */
  const changeMedia = (next: (held: FlowImageEntry[]) => FlowImageEntry[]) => {
    // Read from the store and not from the render, because an upload may end long after it began
    // and the entry may have been edited meanwhile.
    const media = next(mediaOf(store.getState(), blockId) ?? []);
    store.edits.patchBlockData(blockId, { media });
  };
  // Takes the work as a function, so that it starts inside `run` and a failure of it reaches
  // `onFailure`.
  const take = (work: () => Promise<FlowImage>) => {
    setError(undefined);
    // Remembered before the work starts, to notice afterwards whether another flow has been
    // opened.
    const { opened } = store.getState();
    void run(
      async () => {
        const image = await work();
        // Blocks of another flow may have the same id.
        if (store.getState().opened !== opened) return;
        // A picture that was there is replaced and its settings are kept: `chooseImage` changes
        // the file of the first entry and leaves the others alone.
        changeMedia((held) => chooseImage(held, image));
        // Comes after the work, so the library stays open when preparing fails and can show the
        // error. For a file it changes nothing.
        setLibrary(false);
      },
      {
        onFailure: (failure) => {
          setError(failureText(failure));
          return true;
        },
      },
    );
  };
  const takeFile = (file: File | null | undefined) => {
    // No file comes from a cancelled choice or from dragging something else, such as text. `busy`
    // is tested here because pasting and dropping still arrive while the buttons are disabled.
    if (!file || busy) return;
    // Checked before the upload, so a file of 9,000,000 bytes is refused at once under the 8 MB
    // limit.
    const refusal = refusedImage(file, maxBytes);
    if (refusal) setError(refusal);
    else take(() => uploadImage(file));
  };
  const paste = (event: ClipboardEvent) => {
    const item = [...event.clipboardData.items].find(({ type }) => type.startsWith("image/"));
    // Without an image the event is left alone, and the browser's usual paste goes ahead.
    if (!item) return;
    event.preventDefault();
    takeFile(item.getAsFile());
  };
  const drop = (event: DragEvent) => {
    // Keeps the browser from opening the dropped file in place of the page. The area also cancels
    // `dragover`, since otherwise it would not receive a drop at all.
    event.preventDefault();
    takeFile(event.dataTransfer.files[0]);
  };
  const line = () => {
    if (held.data) {
      const { name, width, height, bytes } = held.data.image;
      // Rounded up, so an image of 1500 bytes reads 2 KB and a tiny one never 0 KB.
      return `${name} · ${width} × ${height} · ${Math.ceil(bytes / 1024)} KB`;
    }
    if (entry) return held.error ? "—" : "Carregando imagem…";
    return "Arraste ou cole uma imagem aqui";
  };
  // A picture that is still loading counts as content, because the entry is tested and not the
  // loaded image.
  const empty = !message && (!entry || entry.enabled === false);
  // Made once and shown twice, in the panel and in the phone dialog, so the two can't differ.
  const preview = <Preview {...{ picture, after, empty, message, options }} />;
  // Changes the first entry only. Moving the picture behind the message also turns its caption
  // off, which `changeImage` sees to.
  const change = (changes: Partial<FlowImageEntry>) => changeMedia((media) => changeImage(media, changes));

  // The controls show a default where the entry says nothing: sent, before the message, always and
  // without caption. These defaults are written only when somebody changes them.
  return (
    <section className={builder.card} aria-label="Mídia do bloco">
      <h3>Mídia</h3>
      <p className={builder.hint}>Imagem opcional, da biblioteca da sua empresa.</p>
      <Box
        role="group"
        tabIndex={0}
        aria-label="Solte ou cole uma imagem aqui"
        className={styles.drop}
        onPaste={paste}
        onDrop={drop}
        onDragOver={(event) => event.preventDefault()}
      >
        {address && <img src={address} alt="Imagem selecionada" />}
        <span>{line()}</span>
        <small>JPG, PNG, WEBP · até {inMegabytes(maxBytes)} MB · proporção original preservada</small>
        <input
          ref={input}
          type="file"
          hidden
          aria-label="Arquivo de imagem"
          accept={allowedImages.join(",")}
          onChange={({ target }) => {
            takeFile(target.files?.[0]);
            // Cleared so that choosing the same file again counts as a change, for instance after
            // a failed upload. The file has been handed over by then.
            target.value = "";
          }}
        />
        <span className={builder.chips}>
          <Button size="small" variant="outlined" disabled={busy} onClick={() => input.current?.click()}>
            {entry ? "Trocar imagem" : "Adicionar imagem"}
          </Button>
          <Button
            size="small"
            disabled={busy}
            onClick={() => {
              // The dialog shows the same `error`, so an old one would greet the user there.
              setError(undefined);
              setLibrary(true);
            }}
          >
            Biblioteca de arquivos
          </Button>
          {entry && (
            <Button
              size="small"
              color="error"
              disabled={busy}
              onClick={({ currentTarget }) => {
                // The block may have another picture, which comes next.
                onePress();
                // The button disappears with the last picture, and the focus would be lost with
                // it. The group around it stays, and can take the next paste.
                currentTarget.closest<HTMLElement>("[role=group]")?.focus();
                setError(undefined);
                // The next entry moves up and becomes the one that is shown: of the files 5 and 2,
                // file 2 remains.
                changeMedia((held) => held.slice(1));
              }}
            >
              Remover do bloco
            </Button>
          )}
          {busy && <CircularProgress size={20} aria-label="Processando imagem" />}
        </span>
      </Box>
      {entry && (
        <>
          <FormControlLabel
            label="Enviar esta imagem"
            control={
              <Checkbox
                checked={entry.enabled !== false}
                onChange={(_event, enabled) => change({ enabled })}
              />
            }
          />
          <div className={builder.grid}>
            <Choice
              label="Posição da mídia"
              value={after ? "after" : "before"}
              options={[
                { value: "before", label: "Antes da mensagem" },
                { value: "after", label: "Depois da mensagem" },
              ]}
              onChange={(position) => change({ position: position as "before" | "after" })}
            />
            <Choice
              label="Enviar mídia"
              value={entry.repeat ?? "always"}
              options={[
                { value: "always", label: "Sempre" },
                { value: "first_entry", label: "Primeira entrada no atendimento" },
              ]}
              onChange={(repeat) => change({ repeat: repeat as "always" | "first_entry" })}
            />
          </div>
          <FormControlLabel
            label="Usar mensagem como legenda, se o canal permitir"
            disabled={after}
            control={
              <Checkbox
                checked={entry.caption === true}
                onChange={(_event, caption) => change({ caption })}
              />
            }
          />
          <p className={builder.hint}>
            Sem suporte à legenda, imagem e texto são enviados separadamente. Sugestões: 1:1, 4:5 ou 16:9;
            nenhum corte automático.
          </p>
        </>
      )}
      {shownError && (
        <Alert
          severity="error"
          action={
            unread.length > 0 && (
              <Button
                color="inherit"
                size="small"
                onClick={() => {
                  // An earlier error hides those of the readings, so it has to go for the outcome
                  // of the new attempt to be seen.
                  setError(undefined);
                  for (const { reload } of unread) reload();
                }}
              >
                Tentar novamente
              </Button>
            )
          }
        >
          {shownError}
        </Alert>
      )}
      <small>Pré-visualização • WhatsApp</small>
      {preview}
      <Button size="small" sx={{ alignSelf: "start" }} onClick={() => setPhone(true)}>
        Visualizar no WhatsApp
      </Button>
      {phone && (
        <InfoDialog small title="Prévia no celular" onClose={() => setPhone(false)}>
          <div className={styles.phone}>{preview}</div>
        </InfoDialog>
      )}
      {library && (
        <ImageLibrary
          busy={busy}
          error={error}
          onClose={() => setLibrary(false)}
          onChoose={(id) => take(() => prepareImage(id))}
        />
      )}
    </section>
  );
}

/** The picture that goes out with a block, and the block as the customer will see it. */
export const BlockMediaEditor = (props: Props) => <MediaEditor key={props.blockId} {...props} />;
