/*
 * Shows a hint to choose a conversation and, once there are counts, a row of shortcuts to views of
 * the workflow. Each entry of `shortcuts` ties a key of the counts to a view, so a button's number
 * and its destination come from the same place. The counts are only read here, and a click changes
 * nothing but the address.
 */
import ChevronIcon from "@mui/icons-material/ChevronRight";
import ChatIcon from "@mui/icons-material/ForumOutlined";
import WaitingIcon from "@mui/icons-material/HourglassEmptyOutlined";
import OpenIcon from "@mui/icons-material/QuestionAnswerOutlined";
import AutomationIcon from "@mui/icons-material/SmartToyOutlined";
import { useNavigate } from "react-router";
import { paths } from "../../core/routes/paths";
import { useAttendanceCounts } from "../workspace/attendanceCountsStore";
import { workflowViewByKey } from "../workspace/workflow";
import styles from "./NoTicketSelected.module.css";

/**
 * The order here is the order on screen. `as const` keeps each `count` a literal type, so that
 * `counts[count]` is checked against the keys of the store. It is also the React key of its
 * button, so it must not occur twice.
 */
const shortcuts = [
  { count: "open", label: "Em atendimento", view: workflowViewByKey.em_atendimento, Icon: OpenIcon },
  { count: "pending", label: "Aguardando", view: workflowViewByKey.aguardando, Icon: WaitingIcon },
  { count: "automation", label: "Automação", view: workflowViewByKey.automatico, Icon: AutomationIcon },
] as const;

/** Stands in the place of the conversation while none is open. */
export function NoTicketSelected() {
  const navigate = useNavigate();
  // While this is empty the shortcuts are left out, rather than shown with false zeros. A real
  // count of 0 is shown, as the test is on the whole object.
  const counts = useAttendanceCounts();
  return (
    <div className={styles.place}>
      <section className={styles.card}>
        <span className={styles.mark}>
          <ChatIcon fontSize="large" />
        </span>
        <h2>Nenhum atendimento selecionado</h2>
        <p>Selecione uma conversa ao lado para iniciar o atendimento.</p>
        {counts && (
          <nav className={styles.shortcuts}>
            {shortcuts.map(({ count, label, view, Icon }) => (
              <button
                key={count}
                type="button"
                onClick={() => navigate(paths.attendanceView(view))}
                data-kind={count}
                aria-label={`${label}: ${counts[count]}`}
              >
                <Icon />
                <strong>{counts[count]}</strong>
                <span>{label}</span>
                <ChevronIcon fontSize="small" className={styles.chevron} />
              </button>
            ))}
          </nav>
        )}
        <p className={styles.tip}>
          <strong>Dica:</strong> use a busca em Conversas para localizar clientes, telefones ou mensagens
          rapidamente.
        </p>
      </section>
    </div>
  );
}
