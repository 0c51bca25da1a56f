/*
 * Lists the company's flows as tiles and lets the user open one or start a new one. The list comes
 * from the builder's data, while the flow being edited comes from the flow store and serves to
 * mark its tile. Opening a tile hands the whole flow to the builder and switches to the build tab.
 */
import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import { useBuilder } from "../BuilderContext";
import styles from "../builder.module.css";
import { connectionNames, isPublished, statusLabel } from "../flow";
import { useFlow } from "../flowStore";

/** Every flow of the company, to go on with another one. */
export function AllFlowsTab() {
  const { data, selectFlow, startNewFlow, setTab } = useBuilder();
  // Compared with each tile's id for aria-current. When it matches none of the listed flows, no
  // tile is marked.
  const editedId = useFlow(({ flow }) => flow.id);
  return (
    <section className={styles.card}>
      <div className={styles.headline}>
        <div className={styles.explained}>
          <h2>Fluxos Salvos na Empresa</h2>
          <p>Gerencie e alterne entre todos os fluxogramas cadastrados.</p>
        </div>
        <Button variant="outlined" startIcon={<AddIcon />} onClick={startNewFlow}>
          Criar Novo Fluxo
        </Button>
      </div>
      <div className={styles.tiles}>
        {data.flows.map((flow) => (
          <article key={flow.id} className={styles.tile} aria-current={flow.id === editedId}>
            <div className={styles.tileHead}>
              <h3>{flow.name}</h3>
              <Chip
                size="small"
                color={isPublished(flow) ? "primary" : "default"}
                label={statusLabel(flow)}
              />
            </div>
            <p>{flow.description || "Sem descrição informada"}</p>
            <small>Conexões: {connectionNames(flow, data.connections)}</small>
            <Button
              size="small"
              className={`${styles.tileButton} ${styles.wholeTile}`}
              aria-label={`Editar no Canvas: ${flow.name}`}
              onClick={() => {
                // Passes the listed flow object itself, not just its id.
                selectFlow(flow);
                // Selecting doesn't depend on the tab, so this second call is what brings the
                // canvas into view.
                setTab("build");
              }}
            >
              Editar no Canvas
            </Button>
          </article>
        ))}
      </div>
    </section>
  );
}
