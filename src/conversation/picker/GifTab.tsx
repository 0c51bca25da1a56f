/*
 * Searches GIFs while the agent types and fetches the chosen one before handing it over. The
 * search text belongs to the parent, so it survives a closed panel, and its trimmed form drives
 * the load. A press on a tile goes through `choose`, which fetches the file, calls `onSelect` and
 * then closes the panel if the tab is still there.
 */
import Search from "@mui/icons-material/Search";
import CircularProgress from "@mui/material/CircularProgress";
import InputAdornment from "@mui/material/InputAdornment";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useIsShown } from "../../core/data/useIsShown";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import type { GifItem, GifSelection } from "./gif";
import { fetchGif, searchGifs } from "./gifService";
import styles from "./pickerTabs.module.css";
import { touched } from "./touched";

interface Props {
  search: string;
  onSearch: (search: string) => void;
  onSelect: (gif: GifSelection) => void;
  onClose: () => void;
  /** False where GIFs can't be sent: then a press only closes the panel. */
  wanted: boolean;
}

export function GifTab({ search, onSearch, onSelect, onClose, wanted }: Props) {
  // Set by the first change in the field. A tab reopened with the kept text "gato" therefore
  // searches with delay 0; once typing has begun, a non-empty term waits with delay 500, and an
  // emptied field again has 0.
  const [typed, setTyped] = useState(false);
  // Tells which tile carries the spinner, since `saving` alone says only that some GIF is being
  // fetched.
  const [chosen, setChosen] = useState("");
  const { saving, run } = useSave();
  const isShown = useIsShown();
  // Serves as the load's key, so "gato" and "gato " count as the same search.
  const term = search.trim();
  const { data, error, loading, reload } = useLoad(
    term,
    (signal) =>
      searchGifs(term, signal).catch((failure) => {
        // A search that was aborted, for instance by a newer one, is not worth a log entry. It is
        // still thrown on, so that `useLoad` learns how the request ended.
        if (!signal.aborted) console.error("Erro ao buscar GIFs:", String(failure));
        throw failure;
      }),
    { delay: typed && term ? 500 : 0, report: false },
  );

  const choose = (gif: GifItem) => {
    // The tiles are marked with `aria-disabled` only, which does not stop clicks, so this check is
    // what prevents a second fetch.
    if (saving) return;
    if (!wanted) return onClose();
    setChosen(gif.id);
    const work = async () => {
      // `fetchGif` answers with the bare address when the file can't be had, so the choice is
      // handed over in that case too, and even after the panel was closed.
      onSelect(await fetchGif(gif));
      // The panel may have been closed, and opened for something else.
      if (isShown()) onClose();
    };
    void run(work, { action: "gif" });
  };
  // The order of the checks carries meaning: `data` is undefined before an answer, null when no
  // key is set, and an empty array when nothing matched. While there is data, neither a running
  // load nor an error takes its place.
  const results = () => {
    if (data === undefined && loading) return <CircularProgress size={28} className={styles.waiting} />;
    if (data === undefined && error) {
      return <LoadFailure text="Não foi possível buscar GIFs." onRetry={reload} />;
    }
    if (!data) {
      return (
        <p className={styles.notice}>
          Configure a chave da API do Giphy nas Configurações (apenas superadmin)
        </p>
      );
    }
    if (!data.length) return <p className={styles.notice}>Nenhum GIF encontrado.</p>;
    return (
      <div className={styles.tiles}>
        {data.map((gif) => (
          <button
            key={gif.id}
            type="button"
            className={styles.tile}
            aria-busy={saving && chosen === gif.id}
            aria-disabled={saving}
            onClick={() => choose(gif)}
          >
            {/* Asked for like the file itself, so without cookies, and the browser keeps one copy for both. */}
            <img src={gif.url} alt={gif.title} crossOrigin="anonymous" loading="lazy" />
            {saving && chosen === gif.id && <CircularProgress size={28} />}
          </button>
        ))}
      </div>
    );
  };
  return (
    <div className={styles.tab}>
      <TextField
        type="search"
        size="small"
        fullWidth
        value={search}
        autoFocus={!touched}
        onChange={({ target }) => {
          setTyped(true);
          onSearch(target.value);
        }}
        placeholder="Buscar GIFs"
        slotProps={{
          htmlInput: { "aria-label": "Buscar GIFs" },
          input: {
            startAdornment: (
              <InputAdornment position="start">
                <Search fontSize="small" />
              </InputAdornment>
            ),
          },
        }}
      />
      {results()}
    </div>
  );
}
